/*
 * Stands in for an editor while its record loads, with the same header so that the screen can be
 * left. Submit has an empty handler and the header is told that something is uploading, since
 * there is nothing to send yet.
 */
import { StyleSheet, View } from 'react-native';
import { Header } from '@/content/composer/Header';
import type { useEditedRecord } from '@/content/composer/useEditedRecord';
import type { TextKey } from '@/i18n';
import type { Navigation } from '@/navigation';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { useLook } from '@/ui/theme/look';

/**
 * Both come from the hook that loads the record: a failure replaces the spinner with a view whose
 * button calls `retry`.
 */
interface Props extends Pick<ReturnType<typeof useEditedRecord>, 'hasFailed' | 'retry'> {
  navigation: Navigation;
  title: TextKey;
  submitLabel: TextKey;
}

/** An editor until the site has given what is edited. */
export function LoadingEditor({ navigation, title, submitLabel, hasFailed, retry }: Props) {
  const { t, colors } = useLook();
  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        navigation={navigation}
        title={t(title)}
        cancelLabel={t('addTopic:cancel')}
        postLabel={t(submitLabel)}
        handleSubmit={() => {}}
        isUploading
      />
      {hasFailed ? <FailedView onRetry={retry} /> : <SpinnerRow />}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
