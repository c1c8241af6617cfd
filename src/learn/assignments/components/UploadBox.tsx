/*
 * Shows the name, percentage and progress bar of the upload held in the store, with a button that
 * dispatches its cancellation. It keeps nothing of the upload itself, so the progress moves as the
 * store changes.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLook } from '@/ui/theme/look';
import { ProgressBar } from '@/ui/widgets/ProgressBar';
import { assignmentActions } from '../actions';
import { assignmentUploadState } from '../selectors';

/**
 * In characters. A name of 20 is shown whole; one of 21 is cut to 20 and followed by ' ...'.
 */
const LONGEST_NAME = 20;

/** The upload that is running. */
export function UploadBox() {
  const dispatch = useDispatch();
  const { t, global, colors } = useLook();
  const { assignment, progress } = useAppSelector(assignmentUploadState);
  // The bar needs its width as a number, which is known only after the box has been laid out;
  // until then it is 0.
  const [width, setWidth] = useState(0);
  const name = assignment?.name ?? '';
  // At 100 the whole file has gone out and Cancel is disabled. If a retry sets the progress back
  // to 0, it can be pressed again.
  const isSent = progress === 100;
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={[global.courseRoundBox, styles.box, { borderColor: colors.borderColor }]}
    >
      <View style={styles.row}>
        <Text numberOfLines={1} style={[global.assignmentTitle, styles.name]}>
          {name.length > LONGEST_NAME ? `${name.slice(0, LONGEST_NAME)} ...` : name}
        </Text>
        <Text style={global.assignmentDesc}>{`${progress}%`}</Text>
        <Pressable
          role="button"
          disabled={isSent}
          hitSlop={14}
          onPress={() => dispatch(assignmentActions.assignmentUploadCancel())}
          style={isSent && styles.disabled}
        >
          <Text style={[global.assignmentDesc, { color: colors.linkColor }]}>{t('common:cancel')}</Text>
        </Pressable>
      </View>
      <ProgressBar
        {...{ progress, width }}
        height={4}
        color={colors.highlightColor}
        unfilledColor={colors.borderColor}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderWidth: StyleSheet.hairlineWidth },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 14 },
  name: { flex: 1 },
  disabled: { opacity: 0.5 },
});
