import type { NavigationContainerRef, ParamListBase } from '@react-navigation/native';
import { createContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { rememberAsker } from '@/api';
import { makeListeners } from '@/lib/listeners';

type Screens = Pick<NavigationContainerRef<ParamListBase>, 'getRootState' | 'getCurrentRoute'>;

interface Level {
  index?: number;
  routes: readonly { key?: string; state?: Level }[];
}

const isIn = (level: Level | undefined, key: string): boolean =>
  Boolean(level?.routes.some((route) => route.key === key || isIn(route.state, key)));

/** Whether a screen is open, but covered by another. */
const isBehind = (level: Level | undefined, key: string): boolean =>
  Boolean(
    level?.routes.some((route, at) =>
      at === level.index ? isBehind(route.state, key) : route.key === key || isIn(route.state, key),
    ),
  );

let screens: Screens | null = null;
const changes = makeListeners();

/** Navigation tells here that other screens are open now. */
export const screensChanged = (now: Screens | null) => {
  screens = now;
  changes.tell();
};

/** Tells what stands in a sheet that the sheet waits out of view, so that the back button isn't its own. */
export const AsideContext = createContext(false);

export interface ToldOfScreens {
  /** Another screen covers its own, or no longer does. */
  onAside?: (isAside: boolean) => unknown;
  /** Its own screen was closed meanwhile, so that it has nowhere to come back to. */
  onLeft?: () => unknown;
}

/**
 * Sheets lie over all screens, so a link or a notification would open its screen below them. Whether this one has to
 * leave the view until its own screen is back there. Each new `opening` makes the present screen its own.
 */
export const useAside = (isThere: boolean, opening: unknown, { onAside, onLeft }: ToldOfScreens): boolean => {
  const [isAside, setAside] = useState(false);
  // Screens may change twice before the next render.
  const last = useRef(false);
  const change = useEffectEvent((next: boolean) => {
    if (next === last.current) return;
    last.current = next;
    setAside(next);
    if (next) Keyboard.dismiss();
    onAside?.(next);
  });
  const follow = useEffectEvent((own: string, isSameMember: () => boolean) => {
    const open = screens?.getRootState();
    // All screens go at once when a session ends, and what lies over them belongs to nobody. They also go when the site
    // changes its menu: what somebody writes in a sheet outlasts that.
    const isOver = !screens && !isSameMember();
    if (isOver || (last.current && !isIn(open, own))) onLeft?.();
    else change(isBehind(open, own));
  });
  useEffect(() => {
    let own = (isThere && screens?.getCurrentRoute()?.key) || '';
    if (!own) return undefined;
    const isSameMember = rememberAsker();
    const stop = changes.add(() => {
      own ||= screens?.getCurrentRoute()?.key ?? '';
      follow(own, isSameMember);
      // A sheet that outlasts a change of menu lies over whichever screen is open next.
      if (!screens && !last.current) own = '';
    });
    return () => {
      stop();
      change(false);
    };
  }, [isThere, opening]);
  return isAside;
};
