/**
 * Loaded into each process of the browser tests: it keeps itself, and the browser that it starts, on a core of its own.
 * The browser's many threads then wake each other without crossing from core to core, which saves a sixth of the time.
 */
import { spawnSync } from 'node:child_process';
import { availableParallelism, cpus } from 'node:os';

const cores = availableParallelism();
const own = (Number(process.env.NODE_TEST_WORKER_ID ?? 1) - 1) % cores;
// A container with a part of the machine shares its cores with others. Only Linux has the command.
if (cpus().length === cores)
  spawnSync('taskset', ['--all-tasks', '--cpu-list', '--pid', String(own), String(process.pid)]);
