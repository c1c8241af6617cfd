/*
 * Shows the sheet that asks for confirmation before a member is blocked. The texts are built from
 * the site's settings by a separate function, and the sheet puts them in a scrolling area above
 * the confirm button. It holds no state of the request itself: opening, loading and error come in
 * as props, and pressing the button only calls `onOk`. A failure appears as a short notice over
 * the sheet, which stays open until its owner closes it.
 */
import { memo, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import type { PlatformOptions } from '@/api/records';
import type { Translate } from '@/i18n';
import { decodeHtmlEntities } from '@/lib/text';
import { Settings } from '@/store/config';
import type { SimpleLoadingState } from '@/store/lists';
import { AppButton } from '@/ui/buttons';
import { BottomModal, BottomSheetHeader, SheetScrollView } from '@/ui/modals';
import { TimedNotice, type TimedNoticeHandle } from '@/ui/overlays/TimedNotice';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { correctBottomSafeArea, GUTTER, type GlobalStyles } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';

/** The question before a block, with what the site says follows from it. */
export function blockConfirmationProps(settings: PlatformOptions, global: GlobalStyles, t: Translate) {
  // Both settings are treated as unknown, because their shape is checked only here, before they
  // are drawn.
  const told: unknown = settings[Settings.BPM_BLOCKING_CONFIRMATION];
  const note: unknown = settings[Settings.BPM_BLOCKING_NOTE];
  // Anything but an array gives no bullets, and entries that aren't strings are dropped: ['a', 3,
  // 'b'] shows two.
  const effects = Array.isArray(told) ? told.filter((text) => typeof text === 'string') : [];
  const content = (
    <View style={styles.content}>
      <Text style={global.semiboldText}>{t('members:blockConfirmMessagePart1')}</Text>
      <Text style={global.semiboldText}>{t('members:blockConfirmMessagePart2')}</Text>
      {effects.map((text, at) => (
        <View key={at} style={styles.bullet}>
          <Text style={global.text}>•</Text>
          <Text style={[global.text, styles.effect]}>{decodeHtmlEntities(text)}</Text>
        </View>
      ))}
      {typeof note === 'string' && note !== '' && (
        <>
          <View style={[global.bottomBorder, styles.line]} />
          <Text style={global.text}>
            <Text style={global.semiboldText}>{t('members:blockConfirmMessageNote')}</Text> {decodeHtmlEntities(note)}
          </Text>
        </>
      )}
    </View>
  );
  return { title: t('members:blockMemberTitle'), content };
}

/** Shows each new failure for a moment, but not one that is left from an earlier opening. */
const FailureNotice = ({ error, color }: { error: unknown; color: string }) => {
  const notice = useRef<TimedNoticeHandle>(null);
  // `useBlockMember` sets the error back to null before each try, so a second refusal with the
  // same text is a change again and not the same value left standing.
  useWhenSet(error, () => notice.current?.present());
  return (
    <TimedNotice
      ref={notice}
      title={typeof error === 'string' ? error : ''}
      style={[styles.notice, { backgroundColor: color }]}
    />
  );
};

export interface BlockMemberModalProps extends Look {
  open: boolean;
  hideModal: () => unknown;
  onOk: () => unknown;
  /**
   * Only these two fields are needed, so the caller can pass a plain object and not a whole
   * loading state.
   */
  blocking: Pick<SimpleLoadingState, 'loading' | 'error'>;
  settings: PlatformOptions;
}

export const BlockMemberModal = memo(
  ({ open, hideModal, onOk, blocking, settings, ...look }: BlockMemberModalProps) => {
    const { t, global, colors } = useLook(look);
    // The padding below takes the larger of this and `GUTTER`, so a result of 0 still leaves a
    // full gutter under the button.
    const bottom = correctBottomSafeArea(useSafeAreaInsets().bottom);
    // This return has to stay after the hooks: React needs the same hooks on every render, and the
    // setting may change while the modal is mounted.
    if (!settings[Settings.BPM_BLOCKING_MEMBER_BLOCKING]) return null;
    const { title, content } = blockConfirmationProps(settings, global, t);
    return (
      <BottomModal visible={open} onRequestClose={hideModal}>
        <View style={[styles.sheet, { backgroundColor: colors.bodyFrontBg, paddingBottom: Math.max(bottom, GUTTER) }]}>
          <BottomSheetHeader title={title} onClose={hideModal} />
          <SheetScrollView style={styles.scroller}>{content}</SheetScrollView>
          <AppButton
            label={t('common:confirm')}
            loading={blocking.loading}
            debounce={500}
            onPress={onOk}
            style={styles.button}
          />
          <FailureNotice error={blocking.error} color={colors.highlightColor} />
        </View>
      </BottomModal>
    );
  },
);

/**
 * The scroller may shrink but not grow. Short text makes a short sheet, and when height runs out
 * it is the text that gives way and scrolls, not the confirm button.
 */
const styles = StyleSheet.create({
  sheet: { flexShrink: 1, borderTopLeftRadius: 12, borderTopRightRadius: 12, overflow: 'hidden' },
  scroller: { flexGrow: 0, flexShrink: 1 },
  content: { gap: 10, padding: GUTTER },
  bullet: { flexDirection: 'row', gap: 10, paddingStart: 6 },
  effect: { flex: 1 },
  line: { marginVertical: 6 },
  button: { marginTop: 8, marginHorizontal: GUTTER },
  notice: { top: 12 },
});
