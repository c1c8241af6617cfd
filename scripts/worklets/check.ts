// On a phone, worklets run on a thread of their own and can call only other worklets. The browser and jest have one
// thread, so no test would notice.
import { resolve } from 'node:path';
import { workletFaults } from './faults.ts';

const faults = workletFaults(resolve(process.argv[2] ?? 'src'));
for (const fault of faults) console.error(fault);
process.exitCode = faults.length ? 1 : 0;
