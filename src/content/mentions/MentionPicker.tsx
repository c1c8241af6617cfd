/*
 * Shows the members that fit the mention being typed, as a strip or over the whole parent. The
 * word found by `useTypedMention` goes into `useMentionSearch`, whose answer decides whether the
 * list is open and what it holds. Pressing a row hands the member to `pick`, which writes the
 * mention into the text. The strip's height is computed from the number of rows instead of being
 * measured.
 */
import { useEffect, useEffectEvent } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import type { MentionedMember } from '@/api/records';
import { displayUserName, titleTrim } from '@/lib/text';
import { Avatar } from '@/ui/images';
import { DEVICE_HEIGHT, DEVICE_WIDTH, GUTTER, MAX_SCALE_IN_BARS, useTheme } from '@/ui/theme';
import { useLook, type Look } from '@/ui/theme/look';
import { FadingScrollView } from '@/ui/widgets';
import { useMentionSearch, useTypedMention, type MentionSettings } from './useMentions';

interface Props extends MentionSettings, Look {
  /** Fills its parent; otherwise it is a strip as high as its rows. */
  fullPage?: boolean;
  /** Stays free below it. */
  bottomOffset?: number;
  style?: StyleProp<ViewStyle>;
  onActive?: () => void;
  onInActive?: () => void;
}

/**
 * The strip's height is reckoned from this, so a row has to keep exactly this height. Three
 * members without a note make 3 * 52 + 6 = 162.
 */
const ROW_HEIGHT = 52;
const PADDING = 6;
/**
 * With more rows than fit in this height, the list scrolls.
 */
const MAX_HEIGHT = DEVICE_HEIGHT / 3.5;
const timing = { duration: 200, easing: Easing.inOut(Easing.cubic) };

function MemberRow({ member, onPress }: { member: MentionedMember; onPress: () => void }) {
  const { global } = useTheme();
  return (
    <Pressable role="button" onPress={onPress} style={({ pressed }) => [styles.row, pressed && styles.pressed]}>
      <Avatar size={34} source={{ uri: member.image ?? '' }} />
      <Text numberOfLines={1} maxFontSizeMultiplier={MAX_SCALE_IN_BARS} style={[global.text, styles.name]}>
        {displayUserName(member.display_id)}
      </Text>
      <Text numberOfLines={1} maxFontSizeMultiplier={MAX_SCALE_IN_BARS} style={[global.textAlt, styles.name]}>
        {titleTrim(member.name)}
      </Text>
    </Pressable>
  );
}

/** Offers members while "@" and the start of a name are typed. */
export function MentionPicker(props: Props) {
  const { fullPage, bottomOffset, style } = props;
  const { t, colors, global } = useLook(props);
  const { word, pick } = useTypedMention(props);
  const { open, loading, members } = useMentionSearch(word, props.groupInfo);

  // An effect event reads the newest callbacks, so new functions from the owner don't run the
  // effect again.
  const tell = useEffectEvent((isOpen: boolean) => {
    if (isOpen) props.onActive?.();
    else props.onInActive?.();
  });
  // This runs on mount too, so an owner hears `onInActive` once before anything is typed.
  useEffect(() => tell(open), [open]);

  // While loading, the members of the previous word may still be listed, and the note then stands
  // above them.
  const hasNote = loading || members.length === 0;
  const height = open ? Math.min(MAX_HEIGHT, (members.length + Number(hasNote)) * ROW_HEIGHT + PADDING) : 0;
  const growing = useAnimatedStyle(() => ({ height: withTiming(height, timing) }), [height]);

  const backgroundColor = fullPage ? colors.bodyFrontBg : colors.bodyBg;
  const search = word && word !== '@' ? `"${word.slice(1)}"` : t('search:people').toLowerCase();
  // The content goes at once on closing, while the emptied strip still shrinks to 0.
  const list = open && (
    <>
      {hasNote && (
        <View aria-live="polite" style={[styles.row, styles.note]}>
          {loading && <ActivityIndicator />}
          <Text style={global.textAlt}>
            {loading ? t('common:searching_for', { search }) : t('empty:membersTitle')}
          </Text>
        </View>
      )}
      <FadingScrollView
        color={backgroundColor}
        containerStyle={styles.fill}
        scrollViewProps={{ keyboardShouldPersistTaps: 'always', contentContainerStyle: styles.members }}
      >
        {members.map((member) => (
          <MemberRow key={member.display_id} member={member} onPress={() => void pick(member)} />
        ))}
      </FadingScrollView>
    </>
  );

  const look = { backgroundColor, marginBottom: bottomOffset };
  // This return has to stay below all hooks, since `fullPage` may change between renders.
  if (fullPage) return open ? <View style={[StyleSheet.absoluteFill, look, style]}>{list}</View> : null;
  // A closed strip has no border, which would otherwise remain as a line at height 0.
  const border = open && { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.borderColor };
  return <Animated.View style={[styles.strip, look, border, growing, style]}>{list}</Animated.View>;
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  strip: { width: '100%', overflow: 'hidden' },
  members: { paddingVertical: PADDING / 2 },
  row: { height: ROW_HEIGHT, flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: GUTTER },
  note: { height: ROW_HEIGHT + PADDING },
  pressed: { opacity: 0.5 },
  name: { maxWidth: DEVICE_WIDTH / 2.6 },
});
