import { getExternalCodeSetup } from '@/hooks';
import { remember } from '@/lib/remember';
import { mayCarryToken } from '@/lib/urls';

function buildHeaders(pageUrl: string, siteUrl: string, accessToken: string): Record<string, string> {
  if (!mayCarryToken(pageUrl, siteUrl)) return {};
  const { appInitialisationApi: start, screenHooksApi } = getExternalCodeSetup();
  const headers = { accessToken, ...(start.sandboxEnabled && start.sandboxSessionHeaders) };
  return screenHooksApi.buildEmbedUrlHeaders(headers, pageUrl, siteUrl, accessToken);
}

// The same record each time: a web view loads its page anew when it is given another.
const remembered = remember((key: string) => buildHeaders(...(JSON.parse(key) as [string, string, string])), Infinity);

/** The headers by which the site knows the member in an embedded page. Another host gets none. */
export const buildEmbedUrlHeaders = (pageUrl: string, siteUrl: string, token?: string | null) =>
  remembered(JSON.stringify([pageUrl, siteUrl, token ?? '']));
