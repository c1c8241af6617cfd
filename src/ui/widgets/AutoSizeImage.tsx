import { useEffect, useState } from 'react';
import {
  ActivityIndicator,
  StyleSheet,
  View,
  type ImageProps,
  type ImageStyle,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { measureImage, type ImageSize } from '@/platform/images';
import { loadableAddress } from '@/store/config';
import { AppImage, siteHeaders, useImageSize as useDrawnSize, useSession } from '../images';

interface Props {
  url?: string;
  /** What it shows, for a screen reader. */
  alt?: string;
  resizeMode?: ImageProps['resizeMode'];
  style?: StyleProp<ImageStyle>;
  wrapperStyle?: StyleProp<ViewStyle>;
}

/** For a picture whose size nobody knows, but that is there. */
const usualShape = { width: '100%', maxWidth: '100%', aspectRatio: 16 / 9 } as const;

const useImageSize = (url: string | undefined) => {
  const { siteUrl, token } = useSession();
  const [found, setFound] = useState<{ url: string; size?: ImageSize }>();
  useEffect(() => {
    if (!url) return undefined;
    let isWanted = true;
    const address = loadableAddress(url, siteUrl);
    const headers = siteHeaders(address, { token, siteUrl });
    void measureImage(address, headers).then((size) => isWanted && setFound({ url, size }));
    return () => {
      isWanted = false;
    };
  }, [url, siteUrl, token]);
  return found?.url === url ? found : undefined;
};

/** Strips of a comic are high. What is higher still only keeps people from what comes below it. */
const HIGHEST = 5000;

/** A height alone also limits the width, unless the caller fixes the height and gives up the picture's proportions. */
function widthOf({ width, height }: ImageSize, own: ImageStyle) {
  const widest = typeof own.maxWidth === 'number' ? Math.min(width, own.maxWidth) : width;
  const highest = 'aspectRatio' in own ? undefined : (own.height ?? own.maxHeight);
  return typeof highest === 'number' ? Math.min(widest, (highest * width) / height) : widest;
}

/** A picture at its own size, or at the full width where it is wider than its place. */
export const AutoSizeImage = ({ url, alt, resizeMode = 'contain', style, wrapperStyle }: Props) => {
  const measured = useImageSize(url);
  // Phones can't measure a drawing, but tell its size once it is drawn.
  const drawn = useDrawnSize(url);
  if (!measured) return <ActivityIndicator style={{ padding: 20 }} />;

  const size = measured.size ?? drawn;
  const { alignSelf, ...own } = StyleSheet.flatten(style) ?? {};
  const shape = size
    ? ({
        width: widthOf(size, own),
        maxWidth: '100%',
        maxHeight: HIGHEST,
        aspectRatio: size.width / size.height,
      } as const)
    : usualShape;
  const place = (alignSelf === 'center' || alignSelf === 'flex-end') && { justifyContent: alignSelf };
  return (
    <View style={[styles.row, wrapperStyle, place]}>
      <AppImage source={{ uri: url }} alt={alt} resizeMode={resizeMode} style={[shape, own]} />
    </View>
  );
};

const styles = StyleSheet.create({
  // In a column, phones take a picture's height from its width before that is limited. In a centred box, a row without a
  // limit would be as wide as the picture itself.
  row: { flexDirection: 'row', maxWidth: '100%', marginVertical: 8 },
});
