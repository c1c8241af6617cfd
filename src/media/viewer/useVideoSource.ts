import { useMemo } from 'react';
import { siteHeaders, useSession } from '@/ui/images';

/** Encodes what isn't encoded yet. */
const encoded = (url: string) => encodeURI(url).replace(/%25([\da-f]{2})/gi, '%$1');

/** A video's address with its headers. A record may name any host, and only the site gets the token. */
export const useVideoSource = (url = '') => {
  const { siteUrl, token } = useSession();
  return useMemo(() => ({ uri: encoded(url), headers: siteHeaders(url, { siteUrl, token }) }), [url, siteUrl, token]);
};
