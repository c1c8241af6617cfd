import { use, useEffect, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { NamespaceContext, useTranslation, type Namespaces } from '@/i18n';
import { reportError } from '@/platform/crash';
import { ErrorText } from '@/ui/labels/ErrorText';
import { useTheme } from '@/ui/theme';
import { screenOptions, type ScreenComponent, type ScreenInputs } from './screenOptions';
import type { ScreenProps } from './screenProps';

type LoadScreen = () => Promise<{ default: ScreenComponent }>;

/** Where a screen can't be had at once; on phones this is hardly ever seen. */
const Waiting = ({ hasFailed, onRetry }: { hasFailed: boolean; onRetry: () => void }) => {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  return (
    <View style={[styles.waiting, { backgroundColor: colors.bodyFrontBg }]}>
      {hasFailed ? (
        <>
          <ErrorText style={[global.text, styles.text]}>{t('common:checkInternet')}</ErrorText>
          <Pressable accessibilityRole="button" style={global.buttonSecondary} onPress={onRetry}>
            <Text style={global.buttonSecondaryLabel}>{t('common:retry')}</Text>
          </Pressable>
        </>
      ) : (
        <ActivityIndicator color={colors.descLightTextColor} />
      )}
    </View>
  );
};

let tellFirstOpened: () => void;
/** Until then the start has the network to itself: code that is fetched ahead would hold up its screen. */
const firstOpened = new Promise<void>((resolve) => (tellFirstOpened = resolve));

/**
 * A screen that is loaded, with all that only it needs, when it is first opened. It may state the namespace in which
 * its parts look up texts whose keys have none.
 */
export const lazyScreen = (load: LoadScreen, namespace?: Namespaces): ScreenComponent => {
  let Loaded: ScreenComponent | undefined;

  const LazyScreen = (props: ScreenInputs) => {
    const { navigation } = props;
    const outerNamespace = use(NamespaceContext);
    const [progress, setProgress] = useState<'loading' | 'loaded' | 'failed'>(Loaded ? 'loaded' : 'loading');

    useEffect(() => {
      if (progress !== 'loading') return undefined;
      let isGone = false;
      const finish = (end: 'loaded' | 'failed') => {
        tellFirstOpened();
        if (isGone) return;
        setProgress(end);
        // The navigator asks anew for the header, which the screen itself declares.
        navigation.setOptions({});
      };
      load().then(
        (module) => {
          Loaded = module.default;
          finish('loaded');
        },
        (error: unknown) => {
          reportError(error, { error_type: 'screen_loading' });
          finish('failed');
        },
      );
      return () => {
        isGone = true;
      };
    }, [navigation, progress]);

    if (Loaded)
      return (
        <NamespaceContext value={namespace ?? outerNamespace}>
          <Loaded {...props} />
        </NamespaceContext>
      );
    return <Waiting hasFailed={progress === 'failed'} onRetry={() => setProgress('loading')} />;
  };

  LazyScreen.options = (inputs: ScreenInputs & { screenProps: ScreenProps }) => ({
    headerShown: false,
    ...screenOptions(Loaded?.options, inputs, inputs.screenProps),
  });
  LazyScreen.loadAhead = async () => {
    await firstOpened;
    Loaded ??= (await load()).default;
  };
  return LazyScreen;
};

const styles = StyleSheet.create({
  waiting: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 16, padding: 24 },
  text: { textAlign: 'center' },
});
