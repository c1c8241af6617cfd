import { createContext, useContext, useMemo, useSyncExternalStore, type ComponentType, type ReactNode } from 'react';
import { getI18n, subscribeToI18n, translateIn, type I18n, type Namespaces, type Translate } from './instance';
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

/**
 * Where the texts of a screen are that name no namespace: the screen states it once for all that it shows. Custom code
 * may have given the screen a `t` of its own, which then stands here.
 */
export const NamespaceContext = createContext<Namespaces | Translate>(DEFAULT_NAMESPACE);

/** `t` for a component; its keys without a namespace belong to the given one, or else to that of the screen. */
export function useTranslation(namespace?: Namespaces): WithTranslation {
  const i18n = useContext(I18nContext);
  const namespaces = useContext(NamespaceContext);
  const chosen = namespace ?? namespaces;
  return useMemo(() => ({ t: typeof chosen === 'function' ? chosen : translateIn(chosen), i18n }), [i18n, chosen]);
}

/** Gives a component `t` and `i18n` as props. */
export function withTranslation(namespace?: Namespaces) {
  return <Props extends Partial<WithTranslation>>(Component: ComponentType<Props>) => {
    function Translated(props: Omit<Props, keyof WithTranslation>) {
      return <Component {...(props as Props)} {...useTranslation(namespace)} />;
    }
    Translated.displayName = `withTranslation(${Component.displayName ?? Component.name})`;
    return Translated;
  };
}
