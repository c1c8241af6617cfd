/*
 * Draws what hangs on a topic, a reply or a message in a fixed order: photos, videos, a GIF,
 * documents and the link preview. Photos and videos go to two separate grids, because a single
 * `PostMediaGrid` that gets both shows the videos and drops the photos. The tap settings are
 * shared by the grids and the documents, while the GIF and the link preview don't receive them.
 */
import { useNavigation } from '@react-navigation/native';
import { View, type StyleProp, type ViewStyle } from 'react-native';
import type { DocumentRecord } from '@/api/records';
import { renderPreviewData } from '@/content/html/renderPreviewData';
import { useDeeplinkClickHandler } from '@/navigation';
import { getReferer } from '@/store/config';
import { useTheme } from '@/ui/theme';
import { GifVideoPlayer } from '../gifs/components/GifVideoPlayer';
import { PostDocuments } from '../documents/components/DocumentRow';
import { PostMediaGrid, type PostMediaGridProps } from './PostMediaGrid';

type Shared = 'toUserBasedOnSettings' | 'pressDisabled' | 'onItemPressCallback';

interface Props extends Pick<PostMediaGridProps, Shared> {
  /** A topic, reply or message; what it lacks is left out. */
  item: PostMediaGridProps['item'] & {
    /**
     * Without a `video_url` nothing is drawn, even if there is a `preview_url`.
     */
    gif?: { preview_url?: string; video_url?: string } | null;
    documents?: readonly DocumentRecord[] | null;
    /** The link preview, as HTML. */
    preview?: string;
  };
  gridStyle?: StyleProp<ViewStyle>;
  gifWidth: number;
  gifStyle?: StyleProp<ViewStyle>;
  documentStyle?: StyleProp<ViewStyle>;
  /** Without it no link preview is shown. */
  previewWidth?: number;
  previewStyle?: StyleProp<ViewStyle>;
}

/**
 * A component of its own, so that the navigation and deep link hooks run only for items that have
 * a preview to draw.
 */
const LinkPreview = ({ html, width, style }: { html: string; width: number; style?: StyleProp<ViewStyle> }) => {
  const { attemptDeepLink } = useDeeplinkClickHandler(useNavigation());
  const { colors } = useTheme();
  return <View style={style}>{renderPreviewData(html, true, width, getReferer(), attemptDeepLink, colors)}</View>;
};

/** All that is attached to a topic, a reply or a message. */
export const Attachments = ({ item, gridStyle, documentStyle, toUserBasedOnSettings, ...props }: Props) => {
  const { media, videos, gif, documents, preview } = item;
  // Kept apart from `grid`, since the documents take these two settings but not the ones for the
  // viewer.
  const press = { pressDisabled: props.pressDisabled, onItemPressCallback: props.onItemPressCallback };
  // Both grids get the same settings and differ only in `item`, where each is given one kind of
  // media.
  const grid = { ...press, toUserBasedOnSettings, containerStyle: gridStyle, showActionButtons: false };
  return (
    <>
      {media?.length ? <PostMediaGrid {...grid} item={{ media }} /> : null}
      {videos?.length ? <PostMediaGrid {...grid} item={{ videos }} /> : null}
      {gif?.video_url ? (
        <GifVideoPlayer
          url={gif.video_url}
          poster={gif.preview_url}
          width={props.gifWidth}
          containerStyle={props.gifStyle}
        />
      ) : null}
      {documents?.length ? <PostDocuments {...press} documents={documents} style={documentStyle} /> : null}
      {preview && props.previewWidth ? (
        <LinkPreview html={preview} width={props.previewWidth} style={props.previewStyle} />
      ) : null}
    </>
  );
};
