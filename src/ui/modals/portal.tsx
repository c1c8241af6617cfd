import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { createContext, use, useEffect, useId, useMemo, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { NamespaceContext } from '@/i18n';
import { Behind } from '../overlays/Behind';

interface Shown {
  node: ReactNode;
  isAside?: boolean;
}

type Put = (id: string, shown?: Shown) => void;

const HostContext = createContext<Put | undefined>(undefined);

/** Whether something lies over what reads it. */
export const CoveredContext = createContext(false);

/** Shows over its children what they put into a Portal, wherever among them it stands. */
export const PortalHost = ({ children }: { children: ReactNode }) => {
  const [shown, setShown] = useState<Record<string, Shown>>({});
  const put = useMemo<Put>(
    () => (id, next) =>
      setShown((before) => {
        // A portal whose content changes keeps its place, so it never jumps over one that opened later.
        if (next) return { ...before, [id]: next };
        const { [id]: _closed, ...others } = before;
        return others;
      }),
    [],
  );
  const nodes = Object.entries(shown);
  const hasCover = nodes.some(([, { isAside }]) => !isAside);
  const isCovered = use(CoveredContext) || hasCover;
  return (
    <HostContext value={put}>
      <Behind isCovered={hasCover}>
        <CoveredContext value={isCovered}>{children}</CoveredContext>
      </Behind>
      {nodes.map(([id, { node }]) => (
        <View key={id} pointerEvents="box-none" style={StyleSheet.absoluteFill}>
          {node}
        </View>
      ))}
    </HostContext>
  );
};

interface PortalProps {
  /** Nothing of it is in view. */
  isAside?: boolean;
  children: ReactNode;
}

/** What it holds covers the whole of the nearest host. Without one it stays where it is. */
export const Portal = ({ isAside, children }: PortalProps) => {
  const put = use(HostContext);
  const id = useId();
  // The content still belongs to its screen, though it is drawn elsewhere.
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);
  const namespace = use(NamespaceContext);

  useEffect(() => {
    const node = (
      <NavigationContext value={navigation}>
        <NavigationRouteContext value={route}>
          <NamespaceContext value={namespace}>{children}</NamespaceContext>
        </NavigationRouteContext>
      </NavigationContext>
    );
    put?.(id, { node, isAside });
  }, [put, id, children, isAside, navigation, route, namespace]);
  useEffect(() => () => put?.(id), [put, id]);

  return put ? null : children;
};
