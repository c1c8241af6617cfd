import { getExternalCodeSetup } from '@/hooks';
import { mayCarryOwnToken, mayCarryToken } from '@/lib/urls';
import { useAppSelector } from '@/store/react/useAppSelector';

export interface Session {
  token?: string;
  siteUrl: string;
}

export const useSession = (): Session => {
  const siteUrl = useAppSelector(({ config }) => config.server_url);
  const token = useAppSelector(({ auth }: { auth?: { token?: string } }) => auth?.token);
  return { siteUrl, token };
};

export type Headers = Record<string, string>;

const headersWhere =
  (mayCarry: typeof mayCarryToken) =>
  (url: string, { token, siteUrl }: Session, given?: Headers): Headers | undefined => {
    if (!mayCarry(url, siteUrl)) return given;
    const { sandboxSessionHeaders } = getExternalCodeSetup().appInitialisationApi;
    const headers: Headers = { ...(token ? { accessToken: token } : {}), ...given, ...sandboxSessionHeaders };
    return Object.keys(headers).length ? headers : undefined;
  };

/** What the site wants to know of who asks for one of its files. Any other host learns nothing of the member. */
export const siteHeaders = headersWhere(mayCarryToken);

/** The headers for an address that the app or the site itself has made, which may be a REST route. */
export const ownSiteHeaders = headersWhere(mayCarryOwnToken);
