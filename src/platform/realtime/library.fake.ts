import type { loadLibrary as load } from './library';

/** Off unless a test turns it on, so that other tests open no socket: their channels just never get confirmed. */
export const realtimeService = { isReachable: false };

export const loadLibrary: typeof load = async () =>
  realtimeService.isReachable ? jest.requireActual('pusher-js/dist/node/pusher.js') : new Promise(() => {});
