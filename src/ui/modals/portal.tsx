import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { createContext, use, useEffect, useId, useMemo, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

type Put = (id: string, node: ReactNode) => void;

const HostContext = createContext<Put | undefined>(undefined);

/** Shows over its children what they put into a Portal, wherever among them it stands. */
export const PortalHost = ({ children }: { children: ReactNode }) => {
  const [shown, setShown] = useState<Record<string, ReactNode>>({});
  const put = useMemo<Put>(
    () => (id, node) =>
      setShown((before) => {
        // A portal whose content changes keeps its place, so it never jumps over one that opened later.
        if (node !== undefined) return { ...before, [id]: node };
        const { [id]: _closed, ...others } = before;
        return others;
      }),
    [],
  );
  const nodes = Object.entries(shown);
  return (
    <HostContext value={put}>
      <View aria-hidden={nodes.length > 0} style={styles.host}>
        {children}
      </View>
      {nodes.map(([id, node]) => (
        <View key={id} pointerEvents="box-none" style={StyleSheet.absoluteFill}>
          {node}
        </View>
      ))}
    </HostContext>
  );
};

/** What it holds covers the whole of the nearest host. Without one it stays where it is. */
export const Portal = ({ children }: { children: ReactNode }) => {
  const put = use(HostContext);
  const id = useId();
  // The content still belongs to its screen, though it is drawn elsewhere.
  const navigation = use(NavigationContext);
  const route = use(NavigationRouteContext);

  useEffect(() => {
    put?.(
      id,
      <NavigationContext value={navigation}>
        <NavigationRouteContext value={route}>{children}</NavigationRouteContext>
      </NavigationContext>,
    );
  }, [put, id, children, navigation, route]);
  useEffect(() => () => put?.(id, undefined), [put, id]);

  return put ? null : children;
};

const styles = StyleSheet.create({ host: { flex: 1 } });
