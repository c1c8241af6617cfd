import { applyCustomCode } from '@/custom';
import { registerCustomCode } from '@/hooks';
import { getDevSessionManager } from './development';

// A module of its own, imported first: some features read their hooks while they load.
registerCustomCode(applyCustomCode, getDevSessionManager);
