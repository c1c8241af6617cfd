/*
 * Draws the attachments in a fixed order: the GIF, the documents, then one grid for the photos,
 * videos and feature media. Without any of these it returns null, so no empty view with the
 * caller's `style` takes up room.
 */
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { PostDocuments } from '@/media/documents/components/DocumentRow';
import { GifVideoPlayer } from '@/media/gifs/components/GifVideoPlayer';
import type { ActivityViewModel } from '../../viewModel';
import { mediaWidthIn } from '../sizes';
import { ActivityMediaGrid } from './ActivityMediaGrid';

interface Props {
  item: ActivityViewModel;
  /**
   * The room for the whole item; `mediaWidthIn` derives from it the width that the GIF and the
   * grid share.
   */
  width: number;
  style?: StyleProp<ViewStyle>;
  onImagePressCallback?: (index: number) => unknown;
}

/** The GIF, documents, photos and videos of a post or comment. */
export function ActivityAttachments({ item, width, style, onImagePressCallback }: Props) {
  const { gif, documents, media, videos, featureMedia } = item;
  const hasTiles = media.length > 0 || videos.length > 0 || Boolean(featureMedia);
  // A GIF counts by its `video_url`, so one that has only a preview shows nothing.
  if (!gif.video_url && documents.length === 0 && !hasTiles) return null;
  const mediaWidth = mediaWidthIn(width);
  return (
    <View style={style}>
      {gif.video_url ? (
        <GifVideoPlayer url={gif.video_url} poster={gif.preview_url} width={mediaWidth} containerStyle={styles.gif} />
      ) : null}
      <PostDocuments documents={documents} />
      {hasTiles && <ActivityMediaGrid item={item} maxWidth={mediaWidth} onImagePressCallback={onImagePressCallback} />}
    </View>
  );
}

const styles = StyleSheet.create({ gif: { marginBottom: 10, borderRadius: 8, overflow: 'hidden' } });
