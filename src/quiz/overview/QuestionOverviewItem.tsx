/*
 * Draws a pressable square with a coloured circle and the title in its middle, and a smaller dot
 * in the corner if the question is marked. Colours, sizes and the spoken label all come from the
 * caller, so the item knows nothing of answers or states.
 */
import { memo } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useTheme } from '@/ui/theme';

interface Props {
  title: string;
  titleColor: string;
  backgroundColor: string;
  isMarked: boolean;
  markColor: string;
  /**
   * The side of the pressable square. The circle takes 0.8 of it: 50 gives a circle of 40 with 5
   * free on each side.
   */
  itemSize?: number;
  markItemSize?: number;
  accessibilityLabel?: string;
  onPress: () => void;
}

const round = (size: number) => ({ width: size, height: size, borderRadius: size / 2 });

/** A question's number in the strip. */
export const QuestionOverviewItem = memo(({ itemSize = 50, markItemSize = 20, backgroundColor, ...props }: Props) => {
  const { global } = useTheme();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={props.accessibilityLabel}
      onPress={props.onPress}
      hitSlop={{ top: 2, bottom: 2 }}
      style={[styles.centred, { width: itemSize, height: itemSize }]}
    >
      <View style={[styles.centred, round(itemSize * 0.8), { backgroundColor }]}>
        <Text adjustsFontSizeToFit numberOfLines={1} style={[global.quizQuestionStatus, { color: props.titleColor }]}>
          {props.title}
        </Text>
      </View>
      {props.isMarked && <View style={[styles.mark, round(markItemSize), { backgroundColor: props.markColor }]} />}
    </Pressable>
  );
});

/**
 * The mark lies over the square, so it doesn't push the number aside, and "end" moves it to the
 * left corner in right-to-left layouts.
 */
const styles = StyleSheet.create({
  centred: { alignItems: 'center', justifyContent: 'center' },
  mark: { position: 'absolute', top: 0, end: 0, borderWidth: 2, borderColor: '#ffffff' },
});
