import type { ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { AppImage, type AppImageProps } from '../images';

interface Props extends Omit<AppImageProps, 'style' | 'children'> {
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** Children in front of a picture, which may be a drawing or a downloaded copy. */
export const BackgroundImageView = ({ style, children, ...image }: Props) => (
  <View style={style}>
    <AppImage {...image} style={StyleSheet.absoluteFill} />
    {children}
  </View>
);
