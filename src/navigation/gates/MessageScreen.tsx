/*
 * Lays out a full screen with a header, an optional picture, a title and a text, and leaves the
 * rest to its children. Callers change the look by styles and background; without a background the
 * theme's bodyFrontBg is used.
 */
import type { ReactNode } from 'react';
import { StyleSheet, Text, View, type StyleProp, type TextStyle } from 'react-native';
import { DEVICE_HEIGHT, FontWeights, useTheme } from '@/ui/theme';

interface Props {
  title: string;
  text: string;
  titleStyle?: StyleProp<TextStyle>;
  textStyle?: TextStyle;
  backgroundColor?: string;
  header: ReactNode;
  picture?: ReactNode;
  children?: ReactNode;
}

/** A screen that has one thing to say, a little above its middle. */
export const MessageScreen = ({ title, text, titleStyle, textStyle, header, picture, ...props }: Props) => {
  // Later styles win, so titleStyle can replace the size of 18, as the maintenance screen does
  // with 27, but can't undo the centring, which comes last.
  const { global, colors, calcFontSize } = useTheme();
  return (
    <View style={[styles.screen, { backgroundColor: props.backgroundColor ?? colors.bodyFrontBg }]}>
      {header}
      <View style={styles.message}>
        {picture}
        <Text
          role="heading"
          style={[global.text, styles.title, { fontSize: calcFontSize(18) }, titleStyle, styles.centred]}
        >
          {title}
        </Text>
        <Text style={[global.text, { fontSize: calcFontSize(16) }, textStyle, styles.centred]}>{text}</Text>
      </View>
      {props.children}
    </View>
  );
};

/**
 * The message is out of the layout flow, so its length doesn't move the children. On a device 800
 * points high it begins at 800 / 4 = 200.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  message: { position: 'absolute', top: DEVICE_HEIGHT / 4, left: 24, right: 24, alignItems: 'center', gap: 8 },
  title: { fontWeight: FontWeights.bold },
  centred: { textAlign: 'center' },
});
