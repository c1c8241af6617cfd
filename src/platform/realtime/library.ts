import type PusherClient from 'pusher-js';

type Library = typeof PusherClient;

/** The build for phones exports `Pusher`, the one for browsers is the class itself. */
export async function loadLibrary(): Promise<Library> {
  const loaded: { Pusher?: Library; default: Library & { Pusher?: Library } } = await import('pusher-js');
  return loaded.Pusher ?? loaded.default.Pusher ?? loaded.default;
}
