import { viewableUri } from '../files';
import type { VideoSource } from './types';

/** An address that a media element can play. It sends no headers, so what needs them is fetched first. */
export async function playableUri({ uri, headers }: VideoSource): Promise<string> {
  if (!headers) return viewableUri(uri);
  const answer = await fetch(uri, { headers });
  if (!answer.ok) throw new Error(`The video was refused with status ${answer.status}`);
  return URL.createObjectURL(await answer.blob());
}

/** Frees the memory behind an address that `playableUri` made. */
export function releaseUri(playable: string, { uri }: VideoSource) {
  if (playable !== uri) URL.revokeObjectURL(playable);
}
