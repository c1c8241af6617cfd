/*
 * Asks the reader to update the app and offers a button to the store, whose address is built from
 * the site's settings. External code may draw an icon above the title; without such a renderer the
 * optional call draws nothing.
 */
import { useMemo } from 'react';
import { StyleSheet, Text } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { buildStoreUrl } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { canOpenUrl, openUrl } from '@/platform/links';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { DEVICE_WIDTH, FontWeights } from '@/ui/theme';
import { useScreenProps } from '../screens/screenProps';

/**
 * A link that the device can't open is passed over silently. Failures of either call reach the
 * caller, which catches them so that a tap leaves no unhandled rejection.
 */
const openStore = async (url: string) => {
  if (await canOpenUrl(url)) await openUrl(url);
};

/** Shown while the site doesn't serve an app as old as this one. */
export const VersionControlScreen = () => {
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  const settings = useAppSelector((state) => state.settings.settings);
  // Built anew only when the settings object changes, not in each render.
  const storeUrl = useMemo(() => buildStoreUrl(settings), [settings]);
  const color = colors.authTextColor;
  return (
    <SafeAreaView style={[styles.screen, { backgroundColor: colors.authBg }]}>
      {getExternalCodeSetup().screenHooksApi.versionControlIconRenderer?.()}
      <Text role="heading" style={[global.text, styles.title, { color }]}>
        {t('versionControl:title')}
      </Text>
      <Text style={[global.text, styles.message, { color }]}>{t('versionControl:message')}</Text>
      {storeUrl !== '' && (
        <AppButton
          global={global}
          label={t('versionControl:buttonLabel')}
          style={[styles.button, { backgroundColor: colors.authButtonBgColor }]}
          labelStyle={{ color: colors.authButtonTextColor, fontWeight: FontWeights.bold }}
          onPress={() => void openStore(storeUrl).catch(() => undefined)}
        />
      )}
    </SafeAreaView>
  );
};

/**
 * The button leaves 20 points on each side of a narrow screen and stops growing at 400: a width of
 * 390 gives 350, a width of 1024 gives 400.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16 },
  title: { fontSize: 24, fontWeight: FontWeights.bold, textAlign: 'center' },
  message: { fontSize: 15, textAlign: 'center', width: 290 },
  button: { width: Math.min(DEVICE_WIDTH - 40, 400), marginTop: 16 },
});
