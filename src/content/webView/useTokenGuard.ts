import { useEffect, useEffectEvent, useState } from 'react';
import { mayCarryToken } from '@/lib/urls';
import type { ShouldStartLoadRequest, WebViewProps } from '@/platform/webView';

type Guarded = Pick<WebViewProps, 'source' | 'onShouldStartLoadWithRequest'>;

/** These begin in the page, and so have none of the app's headers. Only iOS tells them apart. */
const fromPage = ['click', 'formsubmit', 'formresubmit'];

const isTokenHeader = (name: string) => /^accesstoken$/i.test(name);

const addressWithToken = (source: Guarded['source']) =>
  source && 'uri' in source && Object.keys(source.headers ?? {}).some(isTokenHeader) ? source.uri : undefined;

/** The same for every token of a member; nothing for a page that is asked for without one. */
function pageWithoutToken(source: Guarded['source']): string | undefined {
  const headers: Record<string, string> = { ...(source && 'headers' in source && source.headers) };
  const token = Object.keys(headers).find(isTokenHeader);
  return token && headers[token] ? JSON.stringify({ ...source, headers: { ...headers, [token]: '' } }) : undefined;
}

/** A page that has just opened may have been refused, with a token that had expired. */
const JUST_OPENED = 15_000;

/** A web view loads its page anew for another header. A renewed token is no reason to lose what was typed there. */
function useSteadySource(source: Guarded['source']): Guarded['source'] {
  const page = pageWithoutToken(source);
  const [held, setHeld] = useState<{ page?: string; source: Guarded['source'] }>();
  const hold = useEffectEvent(() => setHeld({ page, source }));
  useEffect(() => {
    const timer = page === undefined ? undefined : setTimeout(() => hold(), JUST_OPENED);
    return () => clearTimeout(timer);
  }, [page]);
  if (held && held.page !== page) setHeld(undefined);
  return held && held.page === page ? held.source : source;
}

/**
 * A web view takes its headers along when it is redirected. Where a page that was asked for with the member's token
 * leads to another host, that load is stopped and begun anew without them.
 */
export function useTokenGuard({ source: given, onShouldStartLoadWithRequest }: Guarded): Guarded {
  const source = useSteadySource(given);
  const [detour, setDetour] = useState<{ from: string; source: { uri: string } }>();
  const from = addressWithToken(source);
  if (!from) return source === given ? {} : { source };
  if (detour?.from === from) return { source: detour.source };

  const mayLoad = (request: ShouldStartLoadRequest) => {
    if (onShouldStartLoadWithRequest && !onShouldStartLoadWithRequest(request)) return false;
    const { url, isTopFrame, navigationType } = request;
    const hasHeaders = /^https?:/i.test(url) && isTopFrame !== false && !fromPage.includes(navigationType);
    if (!hasHeaders || mayCarryToken(url, from)) return true;
    setDetour({ from, source: { uri: url } });
    return false;
  };
  return { source, onShouldStartLoadWithRequest: mayLoad };
}
