import { useMemo, type ReactNode } from 'react';
import { NamespaceContext, useTranslation, type Namespaces } from '@/i18n';
import { os } from '@/platform/os';
import { isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useTheme } from '@/ui/theme';
import { ScreenPropsProvider, type ScreenProps } from '../screens/screenProps';

interface Props extends Pick<ScreenProps, 'authModal'> {
  /** Of the texts that screens name without one. */
  namespace?: Namespaces;
  children: ReactNode;
}

/** Of the texts that the root and the screens without a namespace of their own name without one. */
export const rootNamespaces = ['forums', 'more', 'drawer'];

/** Keeps the screen props as new as the store: the screens that read a changed one redraw, and no others. */
export const LiveScreenProps = ({ namespace = rootNamespaces, authModal, children }: Props) => {
  const { t } = useTranslation(namespace);
  const { calcFontSize, global, colors } = useTheme();
  const config = useAppSelector((state) => state.config);
  const auth = useAppSelector((state) => state.auth);
  const online = useAppSelector((state) => state.network.online);
  const screenProps = useMemo(
    () => ({
      calcFontSize,
      global,
      _globalStyles: global,
      colors,
      config,
      platform: os,
      logo: config.home_screen_logo,
      t,
      auth,
      online,
      isFeatureEnabled,
      ...(authModal && { authModal }),
    }),
    [calcFontSize, global, colors, config, t, auth, online, authModal],
  );
  return (
    <NamespaceContext value={namespace}>
      <ScreenPropsProvider screenProps={screenProps}>{children}</ScreenPropsProvider>
    </NamespaceContext>
  );
};
