import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { heightOf16By9 } from '@/lib/videoSize';
import { documentDirectory, listDirectory, viewableUri } from '@/platform/files';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';

/** Holds the poster of each downloaded video, under the video's file name without an ending. */
export const thumbnailsDirectory = `${documentDirectory}thumbnails/`;

async function findThumbnail(videoUrl: string): Promise<string | undefined> {
  const [name = ''] = videoUrl.slice(videoUrl.lastIndexOf('/') + 1).split('.');
  const names = await listDirectory(thumbnailsDirectory);
  return names.includes(name) ? viewableUri(thumbnailsDirectory + name) : undefined;
}

/** The stored poster of a downloaded video. */
export function Thumbnail({ url, width }: { url: string; width: number }) {
  const isLocal = useAppSelector(({ network }) => !network.online) || !url.startsWith('http');
  const [uri, setUri] = useState<string>();
  useEffect(() => {
    if (isLocal) findThumbnail(url).then(setUri, () => {});
  }, [url, isLocal]);

  if (!uri) return null;
  const size = { width, height: heightOf16By9(width) };
  return (
    <View testID="video-thumbnail" style={[styles.layer, size]}>
      <Image source={{ uri }} resizeMode="cover" style={[StyleSheet.absoluteFill, size]} />
      <Icon icon={{ fontIconName: 'play', weight: 300 }} size={50} tintColor="#fff" rtlStyleFix="handled" />
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
