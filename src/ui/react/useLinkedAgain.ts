import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent } from 'react';
import { makeListeners } from '@/lib/listeners';

const links = makeListeners();

/** To be called when a link or a push message has led to a screen. */
export const tellLinkOpened = links.tell;

/**
 * Runs when a link or a push message leads to this screen while it is open: it tells of something new there. What custom
 * code shows outside the screens is none.
 */
export const useLinkedAgain = (run: () => unknown) => {
  const navigation = use(NavigationContext);
  const onLink = useEffectEvent(() => {
    if (navigation?.isFocused()) run();
  });
  useEffect(() => links.add(() => onLink()), []);
};
