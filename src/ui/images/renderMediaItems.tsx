/*
 * Draws a row of pressable thumbnails from plain items; it uses no hooks, so it can be called as
 * an ordinary function.
 */
import { Image, ScrollView, StyleSheet, type ImageStyle, type StyleProp, type ViewStyle } from 'react-native';
import { DebouncedTouchable } from '../buttons/DebouncedTouchable';

interface MediaItem {
  /**
   * Serves only as the row's key, with the index in its place where it is missing; the picture's
   * address comes from `attachment_data`.
   */
  thumb?: string;
  attachment_data?: { thumb?: string };
}

/** A strip of thumbnails to scroll sideways. */
export const renderMediaItems = <Item extends MediaItem>(
  items: readonly Item[],
  imageStyle?: StyleProp<ImageStyle>,
  onPress?: (item: Item, index: number) => unknown,
  containerStyle?: StyleProp<ViewStyle>,
) => (
  <ScrollView horizontal showsHorizontalScrollIndicator={false} style={[looks.strip, containerStyle]}>
    {items.map((item, index) => (
      <DebouncedTouchable key={item.thumb ?? index} onPress={() => onPress?.(item, index)}>
        <Image source={{ uri: item.attachment_data?.thumb }} style={imageStyle} />
      </DebouncedTouchable>
    ))}
  </ScrollView>
);

const looks = StyleSheet.create({ strip: { marginVertical: 8 } });
