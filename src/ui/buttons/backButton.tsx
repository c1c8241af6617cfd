import { useState } from 'react';
import { Dimensions, StyleSheet, Text, TouchableWithoutFeedback, View } from 'react-native';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { t } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { useDebouncedPress } from './DebouncedTouchable';
import { IconButton, type GlyphName, type IconStyle } from '../icons';
import { passedByReaders } from '../react/passedByReaders';
import { useTheme, type GlobalStyles } from '../theme';

const GO_BACK_DELAY = 100;
const SECOND_PRESS_GAP = 500;

export interface BackButtonProps {
  navigation?: { goBack: () => void };
  headerColor?: string;
  /** Of the arrow. */
  styles?: IconStyle;
  /** Goes back a moment after the press, so that the press is seen. */
  delay?: boolean;
  withUnderlay?: boolean;
  underlayTheme?: 'dark' | 'light';
  text?: string;
  textStyle?: StyleProp<TextStyle>;
  textMaxWidth?: number;
  /** Takes the text's place where that doesn't fit. */
  shortText?: string;
  colors?: { headerBg?: string };
  afterAction?: () => unknown;
  /** Takes the place of going back. */
  handlePressParam?: () => unknown;
  containerStyle?: StyleProp<ViewStyle>;
  /** For a customer's own back button. */
  fontIconName?: GlyphName;
  fontIconWeight?: number;
  [input: string]: unknown;
}

/** Wider than any text. */
const AMPLE = 1000;
/** Between the text and the title. */
const GAP = 8;

interface FittingTextProps {
  text: string;
  shortText: string;
  maxWidth?: number;
  style: StyleProp<TextStyle>;
  onPress: () => void;
}

/** The text has ample room in a box that is clipped to the room there is, which tells both widths. */
const FittingText = ({ text, shortText, maxWidth, style, onPress }: FittingTextProps) => {
  const [room, setRoom] = useState(AMPLE);
  const [wanted, setWanted] = useState(0);
  const fits = wanted + GAP <= room;
  return (
    <View style={[looks.room, { maxWidth }]} onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}>
      <View style={looks.ample}>
        <TouchableWithoutFeedback {...passedByReaders} onPress={onPress}>
          <Text
            numberOfLines={1}
            onLayout={({ nativeEvent }) => fits && setWanted(nativeEvent.layout.width)}
            style={[style, { maxWidth: fits ? AMPLE : room }]}
          >
            {fits ? text : shortText}
          </Text>
        </TouchableWithoutFeedback>
      </View>
    </View>
  );
};

const BackButton = (props: BackButtonProps) => {
  const { navigation, headerColor, delay, afterAction, handlePressParam, withUnderlay, text } = props;
  const { global } = useTheme();

  const goBack = () => {
    navigation?.goBack();
    afterAction?.();
  };
  const press = useDebouncedPress(() => {
    if (handlePressParam) handlePressParam();
    else if (delay) setTimeout(goBack, GO_BACK_DELAY);
    else goBack();
  }, SECOND_PRESS_GAP);

  const renderText = () => {
    if (!text) return null;
    const style = [global.headerTextButton, withUnderlay && looks.besideUnderlay, { color: headerColor }];
    const { shortText, textMaxWidth: maxWidth, textStyle } = props;
    if (shortText)
      return <FittingText key={text} {...{ text, shortText, maxWidth }} style={[style, textStyle]} onPress={press} />;
    return (
      <TouchableWithoutFeedback {...passedByReaders} onPress={press}>
        <Text numberOfLines={1} style={[style, { maxWidth }, textStyle]}>
          {text}
        </Text>
      </TouchableWithoutFeedback>
    );
  };

  return (
    <View style={[looks.row, props.containerStyle]}>
      <IconButton
        icon={{ fontIconName: 'angle-left', weight: 400 }}
        pressHandler={press}
        tintColor={headerColor}
        style={[looks.arrow, props.styles]}
        withUnderlay={withUnderlay}
        underlayTheme={props.underlayTheme}
        underlayColor={props.colors?.headerBg}
        hitSlop={10}
        fixAlign
        accessibilityLabel={t('common:back')}
      />
      {renderText()}
    </View>
  );
};

const usualTextWidth = 0.2 * Dimensions.get('window').width;

/** The header's way back, which a customer may draw in their own way. */
export const backButton = (props: BackButtonProps) => (
  <HookComponent
    Default={BackButton}
    Custom={getExternalCodeSetup().screenHooksApi.BackButtonComponent}
    text=""
    textStyle={{}}
    textMaxWidth={usualTextWidth}
    {...props}
  />
);

/** The arrow alone. Without a margin of its own, it stands where the one beside a text does. */
export const backArrow = (props: BackButtonProps) =>
  backButton({ styles: looks.bare, containerStyle: looks.bareRow, ...props });

interface BackButtonProfileProps extends BackButtonProps {
  name?: string;
  global: Pick<GlobalStyles, 'headerText'>;
}

/** A back button that is named after the member or group that the screen is about. */
export const backButtonProfile = ({ name, global, styles, ...others }: BackButtonProfileProps) =>
  backButton({
    ...others,
    text: titleTrim(name),
    shortText: t('common:back'),
    styles: [looks.besideName, styles],
    textStyle: global.headerText,
    headerColor: StyleSheet.flatten<TextStyle>(global.headerText)?.color as string,
  });

const looks = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%' },
  arrow: { width: 30, height: 30, marginLeft: 10 },
  besideUnderlay: { marginLeft: 8, marginRight: 3 },
  bare: { marginLeft: 0 },
  bareRow: { paddingLeft: 10 },
  room: { flexShrink: 1, overflow: 'hidden' },
  ample: { width: AMPLE, flexDirection: 'row' },
  besideName: { marginHorizontal: 3 },
});
