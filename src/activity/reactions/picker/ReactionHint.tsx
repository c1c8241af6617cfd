/*
 * Lays a line of advice over an item's buttons, chosen by where the finger is, for as long as the
 * picker is open for that item. The state comes from the shared picker through the item's id, and
 * pointerEvents keeps the cover from taking touches itself.
 */
import { StyleSheet, Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { AppBlurView } from '@/platform/blurView';
import { isIos } from '@/platform/os';
import { BLACK_COLOR, WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { ReactionState, useReactionState, type ReactionItem } from './context';

interface Props {
  reactionItem: Pick<ReactionItem, 'id'>;
  lightMode?: boolean;
  textStyle?: StyleProp<TextStyle>;
  containerStyle?: StyleProp<ViewStyle>;
}

/**
 * HIDDEN has no entry: the component returns before the lookup, which also narrows the type of the
 * key.
 */
const hints = {
  [ReactionState.SHOWEN]: 'reaction:focusedHint',
  [ReactionState.INSIDE]: 'reaction:focusedHint',
  [ReactionState.UNFOCUED]: 'reaction:unFocusedHint',
  [ReactionState.OUTSIDE]: 'reaction:outsideHint',
} as const;

/** Covers an item's row of buttons while the picker is open for it. */
export function ReactionHint({ reactionItem, lightMode, textStyle, containerStyle }: Props) {
  const { t, global, colors } = useLook();
  const state = useReactionState(reactionItem.id);
  if (state === ReactionState.HIDDEN) return null;
  // The blur replaces the solid colour only on iOS with lightMode set; elsewhere the colour has to
  // hide the buttons below.
  const isBlurred = lightMode && isIos;
  const backgroundColor = lightMode ? BLACK_COLOR : colors.bodyFrontBg;
  return (
    <View pointerEvents="none" style={[styles.cover, !isBlurred && { backgroundColor }, containerStyle]}>
      {isBlurred && <AppBlurView isDark />}
      <Text style={[global.reactionHintText, textStyle, { color: lightMode ? WHITE_COLOR : colors.textColor }]}>
        {t(hints[state])}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cover: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
