import { NavigationRouteContext } from '@react-navigation/native';
import { use, useCallback, type ComponentRef, type ReactNode } from 'react';
import { View } from 'react-native';
import { scrollToView } from '@/platform/scrollToView';

type Place = ComponentRef<typeof View>;

/** Those of all open screens. Links and their places may stand in different texts of one. */
const places = new Map<string, Place>();

const usePlaceKey = () => {
  const screen = use(NavigationRouteContext)?.key ?? '';
  return useCallback((name: string) => `${screen}#${name}`, [screen]);
};

/** What a link like "#plan" in a text of the same screen leads to. */
export function NamedPlace({ name, children }: { name: string; children: ReactNode }) {
  const key = usePlaceKey()(name);
  const keep = useCallback(
    (view: Place | null) => {
      if (!view) return undefined;
      places.set(key, view);
      return () => {
        if (places.get(key) === view) places.delete(key);
      };
    },
    [key],
  );
  return <View ref={keep}>{children}</View>;
}

const decoded = (name: string) => {
  try {
    return decodeURIComponent(name);
  } catch {
    return name;
  }
};

/** Follows a link that leads to a place on the same screen, and tells whether it was one. Scripts of the site use others. */
export const useGoToPlace = () => {
  const keyOf = usePlaceKey();
  return useCallback(
    (link = '') => {
      if (!link.startsWith('#')) return false;
      const place = places.get(keyOf(decoded(link.slice(1))));
      if (place) scrollToView(place);
      return place !== undefined;
    },
    [keyOf],
  );
};
