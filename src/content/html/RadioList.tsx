/*
 * Draws options whose titles are HTML and passes presses on them to the selection. The list asks
 * useSelection which indexes are selected, derives one colour and one text style per option, and
 * hands these to the option's container, title and mark. All three parts go through HookComponent
 * with a default and an optional slot from the hook object. In answer mode an option is a plain
 * view that can't be pressed, and its colour depends on the right and wrong flags before the
 * selection.
 */
import type { ComponentType, ReactNode } from 'react';
import { StyleSheet, Text, TouchableOpacity, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { getReferer } from '@/store/config';
import { DEVICE_WIDTH, FontWeights, type ThemeRecord } from '@/ui/theme';
import { HtmlRenderer } from './HtmlRenderer';
import { RadioMark, type MarkLook } from './RadioMark';
import { iframeRender, imgRendererSvg, sourceRenderer } from './renderers';
import type { FocusSource } from './renderers/source';
import type { Renderers } from './types';
import { useSelection, type SelectionProps } from './useSelection';
import { withGlobalStyles } from './withGlobalStyles';

export interface Radio {
  /** HTML. */
  title: string;
  id?: string | number;
  value?: unknown;
  selected?: boolean;
  isWrong?: boolean;
  isRight?: boolean;
}

export interface RadioListProps extends SelectionProps, MarkLook {
  radios: readonly Radio[];
  numbered?: boolean;
  rowDirection?: 'row' | 'column';
  checkedColor?: string;
  /**
   * The function form runs for each option at every render of the list, so it should be cheap and
   * free of side effects.
   */
  textStyle?: StyleProp<TextStyle> | ((index: number, selected: boolean) => StyleProp<TextStyle>);
  itemStyle?: StyleProp<ViewStyle> | ((index: number) => StyleProp<ViewStyle>);
  elevateSelected?: boolean;
  backgroundColor?: string;
  style?: StyleProp<ViewStyle>;
  /** The hook object whose slots may replace parts of the list. */
  hookApi?: 'quizAnswersApi' | 'quizReviewApi';
  /** Players in titles show only with it. */
  navigation?: FocusSource;
}

/**
 * The slots are typed with any, so the compiler doesn't check the props passed here against what a
 * slot expects. Renaming one of those props compiles and still breaks a slot that reads it.
 */
type Slots = Partial<Record<'RadioContainer' | 'RadioDescription' | 'RadioIcon', ComponentType<any>>> & {
  radioOnPressCallback?: (press: any) => unknown;
};

interface ContainerProps {
  Component: ComponentType<any>;
  onPress?: () => void;
  styles: { container: StyleProp<ViewStyle> };
  selected: boolean;
  multiselect?: boolean;
  children?: ReactNode;
}

/**
 * Being accessible makes the option one element for a screen reader, so its title and mark aren't
 * separate stops.
 */
const Container = ({ Component, onPress, styles, selected, multiselect, children }: ContainerProps) => (
  <Component
    accessible
    accessibilityRole={multiselect ? 'checkbox' : 'radio'}
    aria-checked={selected}
    onPress={onPress}
    style={styles.container}
  >
    {children}
  </Component>
);

interface DescriptionProps {
  index: number;
  description: string;
  baseFontStyle: TextStyle;
  renderers: Renderers;
  styles: { containerStyle: StyleProp<ViewStyle>; colors: ThemeRecord['colors']; sourceRenderer: ViewStyle };
}

const Description = ({ index, description, baseFontStyle, renderers, styles }: DescriptionProps) => (
  <HtmlRenderer
    key={`CustomHTML-${index}`}
    source={{ html: description }}
    allowedAllTags
    baseStyle={baseFontStyle}
    renderers={renderers}
    containerStyle={styles.containerStyle}
  />
);

/**
 * In answer mode wrong goes before right, and both go before the selection: a selected option with
 * isWrong gets wrongColor there, but checkedColor elsewhere. The result is undefined if the colour
 * that applies wasn't given; it doesn't fall through to the next one.
 */
function colorOf({ isWrong, isRight }: Radio, selected: boolean, list: RadioListProps) {
  if (list.answerMode && isWrong) return list.wrongColor;
  if (list.answerMode && isRight) return list.rightColor;
  return selected ? list.checkedColor : list.uncheckedColor;
}

function Options(list: RadioListProps & Pick<ThemeRecord, 'global' | 'colors'>) {
  const { radios, multiselect, answerMode, numbered, textStyle, itemStyle, global, colors } = list;
  const { backgroundColor = 'transparent' } = list;
  // Without hookApi this is an empty object, so the slots below can be read without further
  // checks.
  const slots: Slots = (list.hookApi && getExternalCodeSetup()[list.hookApi]) ?? {};
  const { radioOnPressCallback } = slots;
  // The callback exists only if the slot does. It gets the change with multiselect and radios
  // added, and these two replace fields of the same name.
  const { isSelected, press } = useSelection(
    list,
    radioOnPressCallback && ((change) => radioOnPressCallback({ ...change, multiselect, radios })),
  );

  const isInRow = list.rowDirection === 'row';
  const playerStyle = { backgroundColor, width: '98%', zIndex: 99 } as const;
  const renderers = {
    iframe: iframeRender(getReferer(), true, true, true, 0.7 * DEVICE_WIDTH),
    img: imgRendererSvg({ height: 150 }),
    source: sourceRenderer(list.navigation, colors, playerStyle),
  };

  const renderOption = (radio: Radio, index: number) => {
    const selected = isSelected(index);
    const isRaised = selected && list.elevateSelected;
    const color = colorOf(radio, selected, list);
    // Later entries win: the option's colour overrides one in textStyle, and a raised option is
    // semibold whatever weight textStyle asks for. Without a colour, the one from textStyle or the
    // theme stays.
    const baseFontStyle =
      StyleSheet.flatten([
        global.textAlt,
        typeof textStyle === 'function' ? textStyle(index, selected) : textStyle,
        color ? { color } : undefined,
        isRaised && { fontWeight: FontWeights.semiBold },
      ]) ?? {};
    // Only stacked options get a gap below, and not the last: of three, indexes 0 and 1 have a
    // margin of 10 and index 2 has 0. The caller's itemStyle comes after these defaults and can
    // replace them.
    const container = [
      looks.option,
      isInRow ? looks.inRow : [looks.stacked, { backgroundColor, marginBottom: index < radios.length - 1 ? 10 : 0 }],
      typeof itemStyle === 'function' ? itemStyle(index) : itemStyle,
      isRaised && looks.raised,
    ];
    // The index serves as key because ids are optional. The selection counts by index too, so
    // reordering the radios moves the selection to other titles.
    return (
      <HookComponent
        key={index}
        Default={Container}
        Custom={slots.RadioContainer}
        Component={answerMode ? View : TouchableOpacity}
        onPress={answerMode ? undefined : () => press(index)}
        styles={{ container }}
        {...{ index, selected, numbered, multiselect }}
      >
        {numbered && <Text style={[baseFontStyle, looks.number]}>{`${index + 1}. `}</Text>}
        <HookComponent
          Default={Description}
          Custom={slots.RadioDescription}
          description={radio.title.replace(/[ \t\r\n]+/g, ' ').trim()}
          styles={{ containerStyle: isInRow ? looks.titleInRow : looks.title, colors, sourceRenderer: playerStyle }}
          {...{ index, color, baseFontStyle, renderers }}
        />
        <RadioMark {...list} Custom={slots.RadioIcon} radio={radio} selected={selected} color={color} />
      </HookComponent>
    );
  };
  return <View style={[isInRow && looks.row, looks.list, list.style]}>{radios.map(renderOption)}</View>;
}

/** Options with titles in HTML, of which one or several are chosen. */
export const RadioList = withGlobalStyles(Options);

/**
 * A stacked option fills the width, and its title takes the free space, which pushes the mark to
 * the far edge. In a row an option is as wide as its content, so there the title may only shrink.
 */
const looks = StyleSheet.create({
  list: { flexWrap: 'wrap' },
  row: { flexDirection: 'row' },
  option: { flexDirection: 'row', alignItems: 'center' },
  inRow: { minHeight: 44, maxWidth: '100%', marginEnd: 20 },
  stacked: { width: '100%', minHeight: 54, paddingHorizontal: 15, paddingVertical: 8, borderRadius: 10 },
  raised: { zIndex: 1, boxShadow: '0 8px 10px rgba(0,0,0,0.14)' },
  number: { minWidth: 22 },
  title: { flex: 1, marginEnd: 12 },
  titleInRow: { flexShrink: 1, marginEnd: 8 },
});
