/*
 * Looks up the poster file of a video on the phone and lays it, with a play icon, over the player.
 */
import { useEffect, useState } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { heightOf16By9 } from '@/lib/videoSize';
import { getFileInfo, viewableUri } from '@/platform/files';
import { Icon } from '@/ui/icons';
import { thumbnailOf } from './thumbnails';

/**
 * Gives undefined both when the link has no poster name and when the file isn't on the phone, so
 * no image is pointed at a missing file.
 */
async function findThumbnail(link: string): Promise<string | undefined> {
  const file = thumbnailOf(link);
  return file && (await getFileInfo(file)).exists ? viewableUri(file) : undefined;
}

/** The stored poster of a downloaded video, found by the video's link on the web. */
export function Thumbnail({ url, width }: { url: string; width: number }) {
  const [uri, setUri] = useState<string>();
  useEffect(() => void findThumbnail(url).then(setUri, () => {}), [url]);

  // Nothing is drawn while the lookup runs, nor after it fails, which leaves the player beneath in
  // view.
  if (!uri) return null;
  const size = { width, height: heightOf16By9(width) };
  return (
    <View testID="video-thumbnail" style={[styles.layer, size]}>
      <Image source={{ uri }} resizeMode="cover" style={[StyleSheet.absoluteFill, size]} />
      <Icon icon={{ fontIconName: 'play', weight: 300 }} size={50} tintColor="#fff" rtlStyleFix="handled" />
    </View>
  );
}

/**
 * Without `pointerEvents: 'none'` the layer would catch the presses meant for the player under it.
 */
const styles = StyleSheet.create({
  layer: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
});
