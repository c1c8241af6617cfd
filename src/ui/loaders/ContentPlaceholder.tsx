/*
 * Draws grey bars in the place of text, with a highlight that keeps running over them. A container
 * puts the highlight's base colour into a context, from which each bar below it reads, so a bar
 * needs a container around it to get the right colour. The container is also hidden from screen
 * readers.
 */
import { createContext, use, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated from 'react-native-reanimated';
import { DEVICE_WIDTH, useTheme, type GlobalStyles } from '../theme';
import { ShimmerGradient } from './ShimmerGradient';

/**
 * Equals the width of the strip in `ShimmerGradient`, so that a pass begins with the strip just
 * outside the bar's left edge.
 */
const SHIMMER_WIDTH = 120;

/**
 * The strip travels a whole screen width whatever the bar's own width, so a narrow bar is crossed
 * early and stays plain for the rest of the pass. The delay comes once, before the first pass.
 */
const passing = {
  animationName: {
    from: { transform: [{ translateX: -SHIMMER_WIDTH }] },
    to: { transform: [{ translateX: DEVICE_WIDTH }] },
  },
  animationDuration: 1000,
  animationDelay: 500,
  animationIterationCount: 'infinite' as const,
};

/** The colour of the highlight that runs over the bars. */
const BaseColor = createContext('#000000');

interface ContainerProps {
  base: string;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

export const PlaceholderContainer = ({ base, style, children }: ContainerProps) => (
  <BaseColor value={base}>
    <View aria-hidden style={style}>
      {children}
    </View>
  </BaseColor>
);

/** One bar. Its highlight takes `duration` milliseconds to pass. */
export const Placeholder = ({
  style,
  children,
  duration = passing.animationDuration,
}: Omit<ContainerProps, 'base'> & { duration?: number }) => (
  <View style={[style, styles.bar]}>
    <Animated.View style={[StyleSheet.absoluteFill, passing, { animationDuration: duration }]}>
      <ShimmerGradient base={use(BaseColor)} />
    </Animated.View>
    {children}
  </View>
);

interface Props extends ContainerProps {
  global?: GlobalStyles;
}

/** A bar in the place of a short text. */
export const SmallContentPlaceholder = ({ base, style, children, ...look }: Props) => {
  const theme = useTheme();
  const { global = theme.global } = look;
  return (
    <PlaceholderContainer base={base} style={global.row}>
      <Placeholder style={[global.placeDarkTin, style]}>{children}</Placeholder>
    </PlaceholderContainer>
  );
};

/** The widths of the words, as parts of their row. */
const rows = [[0.35, 0.65], [0.22, 0.6, 0.18], [0.48, 0.52], [0.65, 0.35], [0.35]];

/** A few rows in the place of a longer text. */
export const ContentPlaceholder = ({ base, style, ...look }: Omit<Props, 'children'>) => {
  const theme = useTheme();
  const { global = theme.global } = look;
  // The words of a full row add up to 100%, and the gaps of 6 come on top; `flexShrink` takes
  // these back from the words.
  return (
    <PlaceholderContainer base={base} style={[styles.text, style]}>
      {rows.map((widths, at) => (
        <View key={at} style={[global.row, styles.row]}>
          {widths.map((width, word) => (
            <Placeholder key={word} style={[global.placeDarkTin, { flexBasis: `${100 * width}%`, flexShrink: 1 }]} />
          ))}
        </View>
      ))}
    </PlaceholderContainer>
  );
};

/**
 * `bar` stands after the caller's style, so its clipping holds; without it the highlight would be
 * seen beside the bar.
 */
const styles = StyleSheet.create({
  bar: { overflow: 'hidden' },
  text: { marginBottom: 12, gap: 18 },
  row: { gap: 6 },
});
