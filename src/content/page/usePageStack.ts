import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { isRefused, type Navigation } from '@/navigation';
import { onBackPress } from '@/platform/backButton';
import { useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import { useLinkedAgain } from '@/ui/react/useLinkedAgain';
import { useSwipeBack } from '@/ui/react/useSwipeBack';

export interface StackedPage {
  /** The same address may be in the stack twice. */
  key: number;
  url: string;
  /** See `PageSession`. */
  isOfMenu?: boolean;
  /** It slides out, and is then removed. */
  isLeaving?: boolean;
}

export const TRANSITION_TIME = 300;
const BACK_LOCK = 500;

/** The pages of the screen, bottom first, and the way back through them. */
export function usePageStack(first: { url?: string; isOfMenu?: boolean }[], navigation: Navigation) {
  const begin = (firstKey: number): StackedPage[] =>
    first.flatMap(({ url, isOfMenu }, at) => (url && !isRefused(url) ? [{ key: firstKey + at, url, isOfMenu }] : []));
  const [pages, setPages] = useState(() => begin(0));
  const nextKey = useRef(first.length);
  useLinkedAgain(() => {
    setPages(begin(nextKey.current));
    nextKey.current += first.length;
  });
  const current = pages.filter(({ isLeaving }) => !isLeaving).at(-1);

  const push = (url: string) => {
    if (isRefused(url)) return;
    const key = nextKey.current++;
    setPages((below) => [...below, { key, url }]);
  };

  const pop = (page: StackedPage | undefined) => {
    if (!page || page.key === pages[0]?.key) {
      // A download may end after its screen was left.
      if (navigation.isFocused() && navigation.canGoBack()) navigation.goBack();
      return;
    }
    setPages((all) => all.map((one) => (one.key === page.key ? { ...one, isLeaving: true } : one)));
    setTimeout(() => setPages((all) => all.filter(({ key }) => key !== page.key)), TRANSITION_TIME);
  };

  const goBack = useDebouncedPress(() => pop(current), BACK_LOCK);

  const pressBack = useEffectEvent(() => {
    // Under another screen, or with nowhere to go, the button is the system's.
    if (!navigation.isFocused() || (pages.length <= 1 && !navigation.canGoBack())) return false;
    goBack();
    return true;
  });
  useEffect(() => onBackPress(() => pressBack()), []);
  useSwipeBack(() => {
    if (pages.length > 1) goBack();
    return pages.length > 1;
  });

  return { pages, current, push, pop, goBack };
}
