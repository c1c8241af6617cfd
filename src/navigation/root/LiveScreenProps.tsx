import { useMemo, type ReactNode } from 'react';
import { useSelector } from 'react-redux';
import { useTranslation } from '@/i18n';
import { os } from '@/platform/os';
import { isFeatureEnabled } from '@/store/config';
import type { RootState } from '@/store/state';
import { useTheme } from '@/ui/theme';
import { ScreenPropsProvider } from '../screens/screenProps';

/** Keeps the screen props as new as the store: the screens that read a changed one redraw, and no others. */
export const LiveScreenProps = ({ children }: { children: ReactNode }) => {
  const { t } = useTranslation('forums');
  const { calcFontSize, global, colors } = useTheme();
  const config = useSelector((state: RootState) => state.config);
  const auth = useSelector((state: RootState) => state.auth);
  const online = useSelector((state: RootState) => state.network.online);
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
    }),
    [calcFontSize, global, colors, config, t, auth, online],
  );
  return <ScreenPropsProvider screenProps={screenProps}>{children}</ScreenPropsProvider>;
};
