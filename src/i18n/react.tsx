import { createContext, useContext, useMemo, useSyncExternalStore, type ComponentType, type ReactNode } from 'react';
import { getI18n, subscribeToI18n, translateIn, type I18n, type Translate } from './instance';
import { DEFAULT_NAMESPACE } from './translator';

export interface WithTranslation {
  /** A new function after each initialisation, so that memoised rows draw their new texts. */
  t: Translate;
  i18n: I18n;
}

const I18nContext = createContext(getI18n());

/** Stands around the whole app and draws it again when language or texts change. */
export function TranslationProvider({ children }: { children: ReactNode }) {
  const i18n = useSyncExternalStore(subscribeToI18n, getI18n);
  return <I18nContext value={i18n}>{children}</I18nContext>;
}

/** `t` for a component; its keys without a namespace belong to the given one. */
export function useTranslation(namespace = DEFAULT_NAMESPACE): WithTranslation {
  const i18n = useContext(I18nContext);
  return useMemo(() => ({ t: translateIn(namespace), i18n }), [i18n, namespace]);
}

/** The same for a component that takes `t` and `i18n` as props. */
export function withTranslation(namespace?: string) {
  return <Props extends Partial<WithTranslation>>(Component: ComponentType<Props>) => {
    function Translated(props: Omit<Props, keyof WithTranslation>) {
      return <Component {...(props as Props)} {...useTranslation(namespace)} />;
    }
    Translated.displayName = `withTranslation(${Component.displayName ?? Component.name})`;
    return Translated;
  };
}
