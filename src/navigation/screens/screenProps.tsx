import {
  createContext,
  useContext,
  useLayoutEffect,
  useRef,
  useState,
  useSyncExternalStore,
  type ComponentType,
  type ReactNode,
} from 'react';
import type { Translate } from '@/i18n';
import type { Os } from '@/platform/os';
import type { AppConfig, isFeatureEnabled } from '@/store/config';
import type { RootState } from '@/store/state';
import type { GlobalStyles, ThemeColors, ThemeRecord } from '@/ui/theme';

/** What every screen can read, wherever it stands. */
export interface ScreenProps {
  calcFontSize: ThemeRecord['calcFontSize'];
  global: GlobalStyles;
  _globalStyles: GlobalStyles;
  colors: ThemeColors;
  config: AppConfig;
  platform: Os;
  logo: AppConfig['home_screen_logo'];
  t: Translate;
  auth: RootState['auth'];
  online: boolean;
  /** Given the whole state, tells which features are on. */
  isFeatureEnabled: typeof isFeatureEnabled;
  /** The controls of the login sheet, for the screens inside it. */
  authModal?: Record<string, any>;
}

const noProps = {} as ScreenProps;

/** The context's value stays the same record, so that only those redraw who read what has changed in it. */
const createHolder = (initial: ScreenProps) => {
  const listeners = new Set<() => void>();
  const holder = {
    screenProps: initial,
    setScreenProps: (next: ScreenProps) => {
      if (next === holder.screenProps) return;
      holder.screenProps = next;
      listeners.forEach((listener) => listener());
    },
    subscribe: (listener: () => void) => {
      listeners.add(listener);
      return () => void listeners.delete(listener);
    },
  };
  return holder;
};

type Holder = ReturnType<typeof createHolder>;

const detached: Holder = { ...createHolder(noProps), setScreenProps: () => {} };
export const ScreenPropsContext = createContext(detached);

export const ScreenPropsProvider = ({ screenProps, children }: { screenProps: ScreenProps; children: ReactNode }) => {
  const [holder] = useState(() => createHolder(screenProps));
  useLayoutEffect(() => holder.setScreenProps(screenProps), [holder, screenProps]);
  return <ScreenPropsContext value={holder}>{children}</ScreenPropsContext>;
};

type Key = keyof ScreenProps;

const pick = <Chosen extends Key>(screenProps: ScreenProps, keys: readonly Chosen[]) =>
  Object.fromEntries(keys.map((key) => [key, screenProps[key]])) as Pick<ScreenProps, Chosen>;

/**
 * The named entries, or all of them when none is named. The component redraws when one of these changes. Their `t` is the
 * same on every screen: that of `useTranslation` knows the screen's namespace.
 */
export function useScreenProps(): ScreenProps;
export function useScreenProps<Chosen extends Key>(keys: readonly Chosen[]): Pick<ScreenProps, Chosen>;
export function useScreenProps(keys: readonly Key[] = []) {
  const holder = useContext(ScreenPropsContext);
  const last = useRef<Partial<ScreenProps>>(undefined);
  return useSyncExternalStore(holder.subscribe, () => {
    const { screenProps } = holder;
    const before = last.current;
    if (keys.length === 0) return screenProps;
    if (!before || keys.some((key) => before[key] !== screenProps[key])) last.current = pick(screenProps, keys);
    return last.current;
  });
}

export const useGlobalStyles = (): GlobalStyles => useScreenProps(['global']).global;

export const withScreenProps = <Props extends { screenProps: ScreenProps }>(Component: ComponentType<Props>) => {
  const WithScreenProps = (props: Omit<Props, 'screenProps'>) => (
    <Component {...(props as Props)} screenProps={useScreenProps()} />
  );
  return WithScreenProps;
};
