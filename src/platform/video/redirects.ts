import { fetch } from 'expo/fetch';
import { useEffect, useEffectEvent, useState } from 'react';
import { followBeforehand } from '../transfer/redirects';
import type { VideoSource } from './types';

/**
 * Players take a source's headers along to wherever a server redirects them, the member's token too. So redirects are
 * followed beforehand, and the player gets the address where they end, with the headers that may go there.
 */
export async function withoutRedirects(source: VideoSource): Promise<VideoSource> {
  if (!source.headers) return source;
  const request = new AbortController();
  try {
    const { uri, headers } = await followBeforehand(source.uri, source.headers, (to, sent) =>
      fetch(to, { headers: sent, signal: request.signal, redirect: 'manual' }),
    );
    return { uri, headers };
  } catch {
    // The player won't get an answer either, and tells so.
    return { uri: source.uri };
  } finally {
    request.abort();
  }
}

/**
 * Nothing until the redirects of a source with headers are known. A renewed token changes nothing, since another source
 * would start the film anew.
 */
export function useWithoutRedirects(source: VideoSource): VideoSource | undefined {
  const [found, setFound] = useState<{ uri: string; source: VideoSource }>();
  const find = useEffectEvent(() => {
    let isWanted = true;
    const { uri } = source;
    if (source.headers) void withoutRedirects(source).then((end) => isWanted && setFound({ uri, source: end }));
    return () => {
      isWanted = false;
    };
  });
  const hasHeaders = Boolean(source.headers);
  useEffect(() => find(), [source.uri, hasHeaders]);
  if (!hasHeaders) return source;
  return found?.uri === source.uri ? found.source : undefined;
}
