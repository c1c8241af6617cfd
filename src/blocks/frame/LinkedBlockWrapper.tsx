/*
 * Wraps its children in a touchable with the role of a link when `linkSrc` isn't empty, passing a
 * press on to `htmlHandleClicks`, and otherwise in a plain view with the same style.
 */
import { TouchableOpacity, View, type StyleProp, type ViewStyle } from 'react-native';
import type { ReactNode } from 'react';
import type { BlockRenderProps } from '../renderer/types';

interface Props extends Pick<BlockRenderProps, 'htmlHandleClicks'> {
  linkSrc?: string;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Makes a whole block a link, if it has one. */
export const LinkedBlockWrapper = ({ linkSrc, htmlHandleClicks, ...view }: Props) =>
  linkSrc ? (
    <TouchableOpacity
      accessibilityRole="link"
      activeOpacity={1}
      onPress={() => htmlHandleClicks(undefined, linkSrc)}
      {...view}
    />
  ) : (
    <View {...view} />
  );
