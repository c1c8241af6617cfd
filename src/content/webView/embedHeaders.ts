import { useMemo } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import { mayCarryToken } from '@/lib/urls';
import { useAppSelector } from '@/store/react/useAppSelector';

/** The headers by which the site knows the member in an embedded page. Another host gets none. */
export function buildEmbedUrlHeaders(pageUrl: string, siteUrl: string, token?: string | null): Record<string, string> {
  const accessToken = token ?? '';
  if (!mayCarryToken(pageUrl, siteUrl)) return {};
  const { appInitialisationApi: start, screenHooksApi } = getExternalCodeSetup();
  const headers = { accessToken, ...(start.sandboxEnabled && start.sandboxSessionHeaders) };
  return screenHooksApi.buildEmbedUrlHeaders(headers, pageUrl, siteUrl, accessToken);
}

/** The headers as one record for as long as they hold: given another one, a web view loads its page anew. */
export function useEmbedUrlHeaders(pageUrl: string) {
  const siteUrl = useAppSelector(({ config }) => config.server_url);
  const token = useAppSelector(({ auth }) => auth.token);
  return useMemo(() => buildEmbedUrlHeaders(pageUrl, siteUrl ?? '', token), [pageUrl, siteUrl, token]);
}
