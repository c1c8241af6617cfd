import type { useDeeplinkClickHandler } from '@/navigation';

/** From the screen's `useDeeplinkClickHandler`. */
export type LinkHandlers = Pick<
  ReturnType<typeof useDeeplinkClickHandler>,
  'attemptDeepLink' | 'onShouldStartLoadWithRequest'
>;
