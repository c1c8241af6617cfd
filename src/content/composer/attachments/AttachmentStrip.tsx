/*
 * Shows the attachments of a composer as tiles in one horizontal row, optionally led by a tile
 * that adds another. `AttachmentStrip` draws no attachment itself: it calls the renderers in `api`
 * in a fixed order, GIFs first, and for photos, videos and files what is local before what is
 * uploaded. `AddTile` reads the active flags of the same `api` to choose its icon, its size and
 * the picker that it opens.
 */
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation, type TextKey, type Translate } from '@/i18n';
import { actionSheet } from '@/platform/alert';
import { isIos } from '@/platform/os';
import { useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import { Icon, type IconRecord } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import { FadingScrollView } from '@/ui/widgets';
import { IMAGE_PREVIEW_HEIGHT, IMAGE_PREVIEW_MARGIN, VIDEO_PREVIEW_HEIGHT } from '../sizes';
import type { AttachmentsApi } from '../types';
import { tileStyles } from './tiles';

/**
 * The 2 is the position of the cancel choice, whose label is added only on iOS. The answer picks
 * from two functions: 0 opens the camera, 1 the gallery, and any other index finds nothing to
 * call.
 */
async function askCameraOrGallery(t: Translate, camera: () => void, gallery: () => void) {
  const choices = [t('actionSheet:camera'), t('actionSheet:gallery'), ...(isIos ? [t('actionSheet:cancel')] : [])];
  [camera, gallery][await actionSheet(choices, 2)]?.();
}

/** Adds one more of the kind that is attached. */
function AddTile({ api }: { api: AttachmentsApi }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // An iPhone may drop a second sheet without an answer, for which the post would wait.
  const pickFile = useDebouncedPress(api.pickFile, 500);
  // The tile shows only an icon, so the label is what a screen reader has to announce.
  const draw = (label: TextKey, icon: IconRecord, side: number, add: () => unknown) => (
    <Pressable
      role="button"
      aria-label={t(label)}
      onPress={() => {
        // This is called for videos and documents too, and before the picker or its question
        // opens.
        api.onUploadImagePress();
        add();
      }}
      style={[tileStyles.square, { width: side, height: side }]}
    >
      <Icon icon={icon} size={28} tintColor={colors.textIconColor} />
    </Pressable>
  );

  // The order of these checks decides when several flags are set: photos come before videos, and
  // videos before files.
  if (api.mediaActive) {
    return draw('editor:morePhotos', { fontIconName: 'image-plus', weight: 400 }, IMAGE_PREVIEW_HEIGHT, () =>
      askCameraOrGallery(t, api.takePicture, api.pickImage),
    );
  }
  // The tile takes the height of the video previews, to line up with its neighbours.
  if (api.videoActive) {
    return draw('editor:moreVideos', { fontIconName: 'video-plus', weight: 300 }, VIDEO_PREVIEW_HEIGHT, () =>
      askCameraOrGallery(t, api.takeVideo, api.pickVideo),
    );
  }
  // Attachments that set none of the three flags get no tile, even if `withAddTile` is set.
  if (!api.fileActive) return null;
  // Files have a single source, so no question comes first.
  return draw('editor:moreDocuments', { fontIconName: 'plus', weight: 300 }, IMAGE_PREVIEW_HEIGHT, pickFile);
}

interface Props {
  /** What `renderPage` or `renderKeybordOptions` is given. */
  api: AttachmentsApi;
  withAddTile?: boolean;
  /** Stays free before the first tile and after the last. */
  gutter?: number;
  style?: StyleProp<ViewStyle>;
}

/** All that is attached, in one row that scrolls. It takes no room while there is nothing. */
export function AttachmentStrip({ api, withAddTile, gutter = 0, style }: Props) {
  const { colors } = useTheme();
  // A height of 0 or none removes the whole row, including the tile for adding.
  if (!api.mediaViewHeight) return null;
  return (
    <FadingScrollView
      color={colors.bodyFrontBg}
      containerStyle={style}
      scrollViewProps={{
        horizontal: true,
        keyboardShouldPersistTaps: 'always',
        contentContainerStyle: [styles.row, { paddingHorizontal: gutter }],
      }}
    >
      {withAddTile && <AddTile api={api} />}
      {api.defaultGifRenderer()}
      {api.defaultLocalMediaRenderer()}
      {api.defaultUploadedMediaRenderer()}
      {api.defaultLocalVideoRenderer()}
      {api.defaultUploadedVideoRenderer()}
      {api.defaultLocalFilesRenderer()}
      {api.defaultUploadedFilesRenderer()}
    </FadingScrollView>
  );
}

const styles = StyleSheet.create({ row: { paddingBottom: IMAGE_PREVIEW_MARGIN } });
