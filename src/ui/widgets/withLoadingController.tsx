/*
 * Wraps a screen so that its data are requested on mount, and draws the screen, a waiting view or
 * a page with a retry button. The wrapper keeps no state: flags, error and load function come in
 * as props, so what is seen next depends on the owner passing new ones after a request.
 */
import { useEffect, useEffectEvent, type ComponentType, type ReactNode } from 'react';
import { ActivityIndicator, Button, StyleSheet, Text, View } from 'react-native';
import { ErrorText } from '../labels/ErrorText';
import { useRetryOnline } from '../react/useRetryOnline';
import { useTheme } from '../theme';

const usualProps = {
  loadingProp: 'isLoading',
  errorProp: 'error',
  isLoadedProp: 'isLoaded',
  loadDataProp: 'loadData',
  renderLoadingProp: 'renderLoading',
};

export const LoadFailure = ({ text, retry }: { text?: string | null; retry: () => void }) => {
  const { colors, global } = useTheme();
  useRetryOnline(retry);
  return (
    <View style={[styles.page, { backgroundColor: colors.bodyFrontBg }]}>
      {text ? (
        <ErrorText style={[global.text, styles.text]}>{text}</ErrorText>
      ) : (
        <Text style={[global.text, styles.text]}>No data</Text>
      )}
      <Button title="Retry" color={colors.primaryColor} onPress={retry} />
    </View>
  );
};

export const LoadSpinner = () => {
  const { colors } = useTheme();
  return (
    <View style={[styles.page, { backgroundColor: colors.bodyFrontBg }]}>
      <ActivityIndicator />
    </View>
  );
};

/** Loads a screen's data when it opens, and draws it once they are there. The names are those of the screen's props. */
export const withLoadingController = (names: Partial<typeof usualProps> = {}) => {
  const { loadingProp, errorProp, isLoadedProp, loadDataProp, renderLoadingProp } = { ...usualProps, ...names };

  return <Props extends object>(Screen: ComponentType<Props>) => {
    const WithLoadingController = (props: Props & Record<string, any>) => {
      const {
        [loadingProp]: isLoading,
        [errorProp]: error,
        [isLoadedProp]: isLoaded,
        [loadDataProp]: loadData,
        [renderLoadingProp]: renderLoading,
        ...others
      } = props as Record<string, any>;

      // Without a load function this does nothing. Its result is dropped, so a failure shows only
      // through the error prop.
      const load = () => void loadData?.();
      const start = useEffectEvent(() => {
        if (!isLoaded && !isLoading) load();
      });
      // Runs once per mount; later changes of the flags request nothing, so other data need a new
      // key or a retry.
      useEffect(() => start(), []);

      // Being loaded outranks the other props, so a screen with data stays in view during a reload
      // or after one that failed.
      if (isLoaded) return <Screen {...(others as Props)} />;
      if (isLoading) return typeof renderLoading === 'function' ? (renderLoading() as ReactNode) : <LoadSpinner />;
      return <LoadFailure text={error} retry={load} />;
    };
    return WithLoadingController;
  };
};

const styles = StyleSheet.create({
  page: { flex: 1, minHeight: 300, alignItems: 'center', justifyContent: 'center', padding: 20, gap: 12 },
  text: { textAlign: 'center' },
});
