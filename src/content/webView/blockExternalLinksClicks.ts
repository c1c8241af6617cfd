interface LoadRequest {
  url?: string;
  navigationType?: string;
  loading?: boolean;
}

/** For `onShouldStartLoadWithRequest`: keeps pressed web links from loading in the view, and hands them to the caller. */
export const blockExternalLinksClicks =
  <Request extends LoadRequest>(onRefused?: (request: Request) => unknown) =>
  (request: Request): boolean => {
    const { url, navigationType, loading } = request;
    const isPress = navigationType === 'click' || navigationType === 'other';
    if (!isPress || !url?.startsWith('http') || loading) return true;
    onRefused?.(request);
    return false;
  };
