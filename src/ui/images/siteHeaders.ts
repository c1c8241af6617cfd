import { getExternalCodeSetup } from '@/hooks';
import { isSameSite } from '../urls';

export interface Session {
  token?: string;
  siteUrl: string;
}

export type Headers = Record<string, string>;

/** What the site wants to know of who asks for one of its files. Any other host learns nothing of the member. */
export const siteHeaders = (url: string, { token, siteUrl }: Session, given?: Headers): Headers | undefined => {
  if (!isSameSite(url, siteUrl)) return given;
  const { sandboxSessionHeaders } = getExternalCodeSetup().appInitialisationApi;
  const headers: Headers = { ...(token ? { accessToken: token } : {}), ...given, ...sandboxSessionHeaders };
  return Object.keys(headers).length ? headers : undefined;
};
