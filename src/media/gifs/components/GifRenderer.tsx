/*
 * Shows one GIF from its address, and can wrap it in a button that removes it. The remaining image
 * props reach the image in both cases, while containerStyle applies only to the button.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { AppImage, type AppImageProps } from '@/ui/images/AppImage';

interface Props extends Omit<AppImageProps, 'source'> {
  /** Its address. */
  gif: string;
  /**
   * Without it the plain image is returned, and onRemoveButtonPress and containerStyle have no
   * effect.
   */
  showRemoveButton?: boolean;
  onRemoveButtonPress?: () => unknown;
  containerStyle?: StyleProp<ViewStyle>;
}

/** A chosen GIF in a composer. With the button, a press anywhere on it removes it. */
export function GifRenderer({ gif, showRemoveButton, onRemoveButtonPress, containerStyle, ...imageProps }: Props) {
  const { t } = useTranslation();
  const image = <AppImage {...imageProps} source={{ uri: gif }} />;
  if (!showRemoveButton) return image;
  return (
    <DebouncedTouchable
      aria-label={t('player:removeGif')}
      hitSlop={10}
      onPress={onRemoveButtonPress}
      style={containerStyle}
    >
      {image}
      <View style={styles.badge}>
        <Icon icon={{ fontIconName: 'times', weight: 300 }} size={18} tintColor="#888A93" />
      </View>
    </DebouncedTouchable>
  );
}

/**
 * The badge sits 10 points inside the corner, and end moves it to the left in right-to-left
 * layouts. A radius of half its 20 points makes it a circle.
 */
const styles = StyleSheet.create({
  badge: {
    position: 'absolute',
    top: 10,
    end: 10,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#EDEEF2',
    // Many GIFs are as pale as the badge.
    boxShadow: '0 0 0 1px #888A93, 0 1px 4px rgba(0,0,0,0.4)',
  },
});
