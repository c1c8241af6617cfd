/*
 * Supplies the strips around a thread of comments: the title bar, the notice that comments are
 * closed and the line that names who is being answered. They keep no state; texts and callbacks
 * come in as props or from the look, and the sheet decides when each is shown.
 */
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { IconButton } from '@/ui/icons';
import type { ThemeColors } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

/**
 * Handed to the header as a prop, so a header from a hook gets the same frame as the default one.
 * It reads styles, which is declared further down, and may therefore be called only once the
 * module has loaded, as during a render.
 */
export const headerStyleOf = (colors: ThemeColors) => [
  styles.header,
  { backgroundColor: colors.bodyBg, borderBottomColor: colors.borderColor },
];

interface Props {
  title: string;
  closeCommentsModal: () => void;
  modalHeaderContainerStyle: StyleProp<ViewStyle>;
}

/**
 * Two side boxes with an equal share of the width keep the title in the middle. The right one is
 * empty, but without it the title would move to the far edge. Font scaling is capped at 1.2, so
 * that a size of 15 grows to 18 at most and the title leaves room for the back button.
 */
export function CommentsHeader({ title, closeCommentsModal, modalHeaderContainerStyle }: Props) {
  const { t, global, colors } = useLook();
  return (
    <View style={modalHeaderContainerStyle}>
      <View style={styles.side}>
        <IconButton
          icon={{ fontIconName: 'angle-left', weight: 400 }}
          size={28}
          hitSlop={6}
          tintColor={colors.linkColor}
          pressHandler={closeCommentsModal}
          renderText={() => (
            <Text numberOfLines={1} maxFontSizeMultiplier={1.2} style={[global.text, { color: colors.linkColor }]}>
              {t('common:back')}
            </Text>
          )}
        />
      </View>
      <Text role="heading" maxFontSizeMultiplier={1.2} style={global.courseDescriptionTitle}>
        {title}
      </Text>
      <View style={styles.side} />
    </View>
  );
}

export function ClosedNotice() {
  const { t, global } = useLook();
  return (
    <View style={[styles.notice, global.bottomBorder]}>
      <Text style={global.itemMeta}>{t('blog:commentsClosed')}</Text>
    </View>
  );
}

/** Stands above the bar while a reply is written. */
export function ReplyHeader({ label, name, onCancel }: { label: string; name: string; onCancel: () => void }) {
  const { t, global } = useLook();
  return (
    <View style={styles.reply}>
      <Text numberOfLines={1} style={[global.activityDate, styles.shrinking]}>
        {label} <Text style={global.reactionHintText}>{name}</Text>
      </Text>
      <View style={global.dotSep} />
      <Pressable role="button" hitSlop={14} onPress={onCancel}>
        <Text style={global.reactionHintText}>{t('common:cancel')}</Text>
      </Pressable>
    </View>
  );
}

/**
 * In the reply line only the text may shrink, so a long name is cut while the dot and the cancel
 * button stay visible.
 */
const styles = StyleSheet.create({
  header: { minHeight: 64, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8, borderBottomWidth: 0.5 },
  notice: { alignItems: 'center', padding: 12 },
  side: { flex: 1, minWidth: 44, alignItems: 'flex-start' },
  reply: { flexDirection: 'row', alignItems: 'center', marginTop: 8 },
  shrinking: { flexShrink: 1 },
});
