import { useEffect, useState } from 'react';
import { hasTokenExpired, renewToken } from '@/api';
import { redirectRule } from '@/lib/urls';
import type { ShouldStartLoadRequest, WebViewProps } from '@/platform/webView';

type Guarded = Pick<WebViewProps, 'source' | 'onShouldStartLoadWithRequest' | 'reopen'>;

/** These begin in the page, and so have none of the app's headers. Only iOS tells them apart. */
const fromPage = ['click', 'formsubmit', 'formresubmit'];

const isTokenHeader = (name: string) => /^accesstoken$/i.test(name);

const addressWithToken = (source: Guarded['source']) =>
  source && 'uri' in source && Object.keys(source.headers ?? {}).some(isTokenHeader) ? source.uri : undefined;

/** The page's request without its token, which stays equal when that is renewed; nothing if it has none. */
function pageWithoutToken(source: Guarded['source']): string | undefined {
  const headers: Record<string, string> = { ...(source && 'headers' in source && source.headers) };
  const token = Object.keys(headers).find(isTokenHeader);
  return token && headers[token] ? JSON.stringify({ ...source, headers: { ...headers, [token]: '' } }) : undefined;
}

/**
 * What a page is opened with stays: a renewed token is no reason to lose what was typed there. So a page that is asked
 * for with an expired one waits for the renewal, and there is nothing to open until then.
 */
function useOpenedSource(source: Guarded['source']): Pick<Guarded, 'source' | 'reopen'> | undefined {
  const page = pageWithoutToken(source);
  const [opened, setOpened] = useState<{ page?: string; source: Guarded['source'] }>({ source });
  const [awaitedPage, setAwaitedPage] = useState<string>();
  const isNew = page !== opened.page;
  const isWaiting = isNew && page !== undefined && page !== awaitedPage && hasTokenExpired();
  useEffect(() => {
    if (isWaiting) void renewToken().then(() => setAwaitedPage(page));
  }, [isWaiting, page]);
  if (isWaiting) return undefined;
  if (isNew) setOpened({ page, source });
  if (page === undefined) return { source };

  // What was typed there is gone anyway: the page is asked for with the member's present token.
  const reopen = async (open: () => void) => {
    if (hasTokenExpired()) await renewToken();
    setOpened({ source });
    open();
  };
  return { source: isNew ? source : opened.source, reopen };
}

/**
 * A web view takes its headers along when it is redirected. Where a page that was asked for with the member's token
 * leads to another host, that load is stopped and begun anew without them. Gives nothing while there is nothing to open.
 */
export function useTokenGuard({ source: given, onShouldStartLoadWithRequest }: Guarded): Guarded | undefined {
  const opened = useOpenedSource(given);
  const [detour, setDetour] = useState<{ from: string; source: { uri: string } }>();
  if (!opened) return undefined;
  const { source, reopen } = opened;
  const from = addressWithToken(source);
  if (!from) return source === given ? {} : { source, reopen };
  if (detour?.from === from) return { source: detour.source };

  const mayLoad = (request: ShouldStartLoadRequest) => {
    if (onShouldStartLoadWithRequest && !onShouldStartLoadWithRequest(request)) return false;
    const { url, isTopFrame, navigationType } = request;
    const hasHeaders = /^https?:/i.test(url) && isTopFrame !== false && !fromPage.includes(navigationType);
    if (!hasHeaders || redirectRule(from)(url, from)) return true;
    setDetour({ from, source: { uri: url } });
    return false;
  };
  return { source, reopen, onShouldStartLoadWithRequest: mayLoad };
}
