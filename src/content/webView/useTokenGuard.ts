import { useState } from 'react';
import { mayCarryToken } from '@/lib/urls';
import type { ShouldStartLoadRequest, WebViewProps } from '@/platform/webView';

type Guarded = Pick<WebViewProps, 'source' | 'onShouldStartLoadWithRequest'>;

/** These begin in the page, and so have none of the app's headers. Only iOS tells them apart. */
const fromPage = ['click', 'formsubmit', 'formresubmit'];

const addressWithToken = (source: Guarded['source']) =>
  source && 'uri' in source && Object.keys(source.headers ?? {}).some((name) => /^accesstoken$/i.test(name))
    ? source.uri
    : undefined;

/**
 * A web view takes its headers along when it is redirected. Where a page that was asked for with the member's token
 * leads to another host, that load is stopped and begun anew without them.
 */
export function useTokenGuard({ source, onShouldStartLoadWithRequest }: Guarded): Guarded {
  const [detour, setDetour] = useState<{ from: string; source: { uri: string } }>();
  const from = addressWithToken(source);
  if (!from) return {};
  if (detour?.from === from) return { source: detour.source };

  const mayLoad = (request: ShouldStartLoadRequest) => {
    if (onShouldStartLoadWithRequest && !onShouldStartLoadWithRequest(request)) return false;
    const { url, isTopFrame, navigationType } = request;
    const hasHeaders = /^https?:/i.test(url) && isTopFrame !== false && !fromPage.includes(navigationType);
    if (!hasHeaders || mayCarryToken(url, from)) return true;
    setDetour({ from, source: { uri: url } });
    return false;
  };
  return { onShouldStartLoadWithRequest: mayLoad };
}
