/*
 * Draws the reply button and chooses at press time which of two callbacks runs. A closed topic
 * dims the button but does not disable it, because a press must still reach onClosed.
 */
import { StyleSheet, Text, TouchableOpacity } from 'react-native';
import { Icon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';

interface Props {
  /** The topic takes no replies from this member. */
  isClosed: boolean;
  onReply: () => void;
  onClosed: () => void;
}

/**
 * Extends the touch area past the small button: with the minimum height of 28, 10 above and 20
 * below make it 58 high.
 */
const hitSlop = { top: 10, right: 20, bottom: 20, left: 20 };

/** Below a topic and below each of its replies. */
export function ReplyButton({ isClosed, onReply, onClosed }: Props) {
  const { t, global, colors } = useLook();
  return (
    <TouchableOpacity
      accessibilityRole="button"
      aria-label={t('topic:reply')}
      hitSlop={hitSlop}
      onPress={() => (isClosed ? onClosed() : onReply())}
      style={[styles.button, isClosed && styles.closed]}
    >
      <Icon fontIconName="reply" weight={400} size={14} tintColor={colors.descLightTextColor} />
      <Text style={global.itemMeta}>{t('topic:reply')}</Text>
    </TouchableOpacity>
  );
}

const styles = StyleSheet.create({
  button: { minHeight: 28, flexDirection: 'row', alignItems: 'center', gap: 6 },
  closed: { opacity: 0.5 },
});
