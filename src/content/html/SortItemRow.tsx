/*
 * Draws one row of a sortable list, with an HTML title and a grip. The row picks its outer
 * component and styles by disableSort and hands them to the default content or to a slot. While
 * sorting is on, the outer component takes its moves from useRowMoves and is lifted as active
 * changes. With sorting off it is a still view, whose title takes the right or wrong colour and
 * whose verdict is spoken.
 */
import { useEffect, type ComponentProps, type ComponentType } from 'react';
import { StyleSheet, View, type StyleProp, type TextStyle, type ViewProps, type ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { isIos } from '@/platform/os';
import { Icon, type IconRecord } from '@/ui/icons';
import { FontWeights, useTheme, type ThemeColors } from '@/ui/theme';
import { useRowMoves } from '@/ui/widgets/SortableList';
import { deadLinks, isFallbackLink } from './fallbackLinks';
import { HtmlRenderer } from './HtmlRenderer';
import { imgRendererSvg, sourceRenderer } from './renderers';
import type { FocusSource } from './renderers/source';
import { SpokenVerdict } from './SpokenVerdict';

export interface SortItem {
  /** HTML. */
  title?: string;
  /**
   * Both flags are shown and spoken only with disableSort, so items may carry them while they are
   * still being sorted.
   */
  isRight?: boolean;
  isWrong?: boolean;
}

export interface RowLook {
  disableSort?: boolean;
  rightColor?: string;
  wrongColor?: string;
  itemStyle?: StyleProp<ViewStyle>;
  /** Players in titles show only with it. */
  navigation?: FocusSource;
  /** The hook object whose slots may replace the row and the steps of a drag. */
  hookApi?: 'quizAnswersApi' | 'quizReviewApi';
}

interface ContentProps {
  Component: ComponentType<any>;
  data: SortItem;
  icon: IconRecord;
  disableSort?: boolean;
  colors: ThemeColors;
  navigation?: FocusSource;
  styles: { containerStyle: unknown; title: TextStyle; icon: typeof looks.icon; iconTintColor?: { tintColor: string } };
}

/**
 * Links in the title do nothing when pressed, so touching a row to drag it can't open a page.
 */
const Content = ({ Component, data, icon, disableSort, colors, navigation, styles }: ContentProps) => (
  <Component style={styles.containerStyle}>
    <HtmlRenderer
      source={{ html: data.title }}
      allowedAllTags
      baseStyle={styles.title}
      containerStyle={looks.titleBox}
      ignoreDomNode={isFallbackLink}
      renderersProps={deadLinks}
      renderers={{
        img: imgRendererSvg({ height: 100 }),
        source: sourceRenderer(navigation, colors, { backgroundColor: 'transparent', width: '98%' }),
      }}
    />
    {disableSort && <SpokenVerdict {...data} />}
    <Icon icon={icon} styles={styles.icon} tintColor={styles.iconTintColor?.tintColor ?? '#C6C6C8'} />
  </Component>
);

/**
 * The share runs from 0 to 1 within 300 ms when the row becomes active, and back when it is let
 * go. Fully lifted, a row on iOS has a scale of 1.05 and a shadow radius of 2 + 8 = 10; elsewhere
 * it has a scale of 1.07 and an elevation of 2 + 4 = 6.
 */
function useLift(active: boolean) {
  const lift = useSharedValue(0);
  useEffect(() => lift.set(withTiming(Number(active), { duration: 300, easing: Easing.linear })), [lift, active]);
  return useAnimatedStyle(() => {
    const share = lift.get();
    return isIos
      ? {
          transform: [{ scale: 1 + 0.05 * share }],
          shadowColor: '#000',
          shadowOpacity: 0.14 * share,
          shadowRadius: 2 + 8 * share,
        }
      : { transform: [{ scale: 1 + 0.07 * share }], elevation: 2 + 4 * share };
  });
}

/**
 * This is a component of its own so that useRowMoves runs only for rows that can move; a hook
 * can't be called under a condition. Props passed in come last and win over those of the hook.
 */
const MovableRow = (props: ComponentProps<typeof Animated.View>) => <Animated.View {...useRowMoves()} {...props} />;

const FixedRow = (props: ViewProps) => <View accessible {...props} />;

const grip: IconRecord = { fontIconName: 'grip-v', weight: 400 };

export function SortItemRow({
  data,
  active,
  disableSort,
  hookApi,
  ...look
}: RowLook & { data: SortItem; active: boolean }) {
  const { global, colors } = useTheme();
  // Called for fixed rows as well, since hooks must run in every render; their styles just leave
  // the result out.
  const lift = useLift(active);
  const mark = data.isRight ? look.rightColor : data.isWrong ? look.wrongColor : undefined;
  // The lift is an animated style, which only the Animated.View of a movable row can take, so it
  // is dropped with disableSort. It stands last so that its shadow replaces the static one. The
  // title ignores the verdict colour while sorting is on, because that would reveal the order.
  const styles = {
    containerStyle: [looks.row, look.itemStyle, active && looks.lifted, !disableSort && lift],
    title: {
      ...global.text,
      fontSize: 16,
      color: (disableSort && mark) || 'rgb(33,28,68)',
      fontWeight: active ? FontWeights.semiBold : FontWeights.medium,
    },
    icon: looks.icon,
    iconTintColor: active ? { tintColor: colors.highlightColor } : undefined,
  };
  return (
    <HookComponent
      Default={Content}
      Custom={hookApi && getExternalCodeSetup()[hookApi].QuestionSortItemComponent}
      Component={disableSort ? FixedRow : MovableRow}
      navigation={look.navigation}
      icon={grip}
      {...{ colors, styles, data, active, disableSort }}
    />
  );
}

/**
 * The title box leaves a tenth of the row for the grip, which is 12 points wide.
 */
const looks = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    minHeight: 50,
    paddingVertical: 10,
    marginBottom: 10,
    borderRadius: 10,
    backgroundColor: '#fff',
  },
  lifted: { zIndex: 1, shadowColor: '#000', shadowOpacity: 0.14, shadowRadius: 5, elevation: 1 },
  titleBox: { width: '90%' },
  icon: { width: 12, height: 15 },
});
