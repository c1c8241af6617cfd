/*
 * Draws a composer's attachments as tiles, for files still on their way as well as those that are
 * done. The render functions are plain functions, not components: they take a list, or the one
 * GIF, and return elements or null for the caller to place. A press removes nothing by itself. It
 * calls the callback that was handed in, and the tile goes once the caller's list comes back
 * without it.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { truncate } from '@/lib/text';
import { GifRenderer } from '@/media/gifs/components/GifRenderer';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { ProgressRing } from '@/ui/playback/ProgressRing';
import { DARK_GREY_COLOR, LIGHT_GREY_COLOR, LIGHT_WHITE_COLOR, useTheme, WHITE_COLOR } from '@/ui/theme';
import {
  IMAGE_PREVIEW_HEIGHT,
  IMAGE_PREVIEW_MARGIN,
  VIDEO_PREVIEW_HEIGHT,
  VIDEO_PREVIEW_WIDTH,
  VIDEO_PROGESS_SIZE,
} from '../sizes';
import type { Removal, SelectedGif, UploadedFile, UploadedMedia } from '../types';

const NAME_LENGTH = 15;

/**
 * The corner radius is fixed at 15, so the mark is a circle up to a size of 30, the largest these
 * tiles ask for; a bigger one would turn into a rounded square. The cross takes 0.7 of the size,
 * so 14 in a mark of 20.
 */
export const CloseMark = ({ size }: { size: number }) => (
  <View style={[styles.closeMark, { width: size, height: size }]}>
    <Icon fontIconName="times" size={0.7 * size} tintColor={WHITE_COLOR} />
  </View>
);

interface TileProps {
  isVideo?: boolean;
  uri?: string;
  children?: ReactNode;
}

/**
 * Placed absolutely over the whole tile, so it has to come before the other children or it would
 * cover them. A missing or empty address draws nothing and leaves the tile's background.
 */
const Picture = ({ uri }: { uri?: string }) =>
  uri ? <AppImage source={{ uri }} resizeMode="cover" style={styles.picture} /> : null;

/** Without `onRemove` it can only be waited for. */
function UploadingTile({ uri, onRemove, children }: TileProps & { onRemove?: () => void }) {
  const { t } = useTranslation();
  const { colors } = useTheme();
  // With a picture, a dark veil lies between it and the spinner, which is then white. Without one,
  // the spinner takes the theme's colour on the light grey square. A missing `onRemove` disables
  // the press, hides the cross and changes the spoken label.
  return (
    <DebouncedTouchable
      disabled={!onRemove}
      aria-label={t(onRemove ? 'editor:stopUpload' : 'editor:uploading')}
      onPress={onRemove}
      style={tileStyles.square}
    >
      <Picture uri={uri} />
      {uri ? <View style={styles.veil} /> : null}
      <ActivityIndicator color={uri ? WHITE_COLOR : colors.textIconColor} />
      {children}
      {onRemove && (
        <View style={styles.corner}>
          <CloseMark size={20} />
        </View>
      )}
    </DebouncedTouchable>
  );
}

interface RemovableProps extends TileProps {
  /**
   * The end of a translation key under `editor:`, so a new value needs a text of that name.
   */
  label: 'removePhoto' | 'removeVideo' | 'removeDocument';
  name?: string;
  markSize: number;
  onRemove: () => void;
}

/** The whole tile is the button that removes it. */
function RemovableTile({ isVideo, uri, label, name, markSize, onRemove, children }: RemovableProps) {
  const { t } = useTranslation();
  // Later styles win, so a video keeps the square's margins and rounding but takes its own width,
  // height and background.
  return (
    <DebouncedTouchable
      aria-label={t(`editor:${label}`, { name })}
      onPress={onRemove}
      style={[tileStyles.square, isVideo && styles.video]}
    >
      <Picture uri={uri} />
      {children}
      {isVideo && (
        <Icon fontIconName="video" weight={400} size={16} tintColor={WHITE_COLOR} styles={styles.videoIcon} />
      )}
      <View style={styles.corner}>
        <CloseMark size={markSize} />
      </View>
    </DebouncedTouchable>
  );
}

type Named = Pick<UploadedFile, 'name' | 'fileName' | 'uri'>;
/**
 * Only null and undefined fall through to the next one: an empty `name` is kept, even if there is
 * a `fileName`.
 */
const nameOf = ({ name, fileName }: Named) => name ?? fileName ?? '';

function FileName({ file }: { file: Named }) {
  const { global } = useTheme();
  return (
    <Text numberOfLines={2} style={[global.text, styles.small]}>
      {truncate(nameOf(file), NAME_LENGTH)}
    </Text>
  );
}

/**
 * `progress` is in percent. The ring wants a fraction and the text the percentage itself, so 45
 * becomes 0.45 for the one and stays 45 for the other.
 */
function VideoProgress({ progress }: { progress: number }) {
  const { t } = useTranslation();
  const { global } = useTheme();
  return (
    <>
      <ProgressRing
        progress={progress / 100}
        size={VIDEO_PROGESS_SIZE}
        thickness={3}
        color={WHITE_COLOR}
        unfilledColor={LIGHT_WHITE_COLOR}
      />
      <Text style={[global.text, styles.small, styles.onDark]}>{t('videos:uploadProgress', { progress })}</Text>
    </>
  );
}

/**
 * The position is part of the key because a path may occur twice: two empty ones, as for videos in
 * preparation, get the keys "-0" and "-1". The 'uri' tells `onRemove` that it is given a path and
 * not a record.
 */
export const renderLocalMedia = (paths: string[], onRemove?: Removal) =>
  paths.map((path, at) => (
    <UploadingTile key={`${path}-${at}`} uri={path} onRemove={onRemove && (() => onRemove(path, 'uri'))} />
  ));

/**
 * The file's address serves only for the key. It isn't passed on as a picture, so the tile shows
 * the name below a spinner.
 */
export const renderLocalFiles = <File extends Named>(files: File[], onRemove?: (file: File) => void) =>
  files.map((file, at) => (
    <UploadingTile key={`${file.uri}-${at}`} onRemove={onRemove && (() => onRemove(file))}>
      <FileName file={file} />
    </UploadingTile>
  ));

/** `completed` is the caller's to keep: a video that has reached 100 stays there when its progress is forgotten. */
export const renderLocalVideo = (
  paths: string[],
  progress: { get(path: string): number | undefined },
  onRemove: Removal,
  completed: Set<string>,
) =>
  paths.map((path, at) => {
    // A known progress comes first, then the memory of having finished, then 0. So 42.4 shows as
    // 42, and a path without progress shows as 100 if it got there before, otherwise as 0.
    const percent = Math.round(progress.get(path) ?? (completed.has(path) ? 100 : 0));
    // Rounding counts here: 99.6 is already kept as complete. The set changes during rendering,
    // but adding a path again leaves it as it was, so a repeated render gives the same tiles.
    if (percent === 100) completed.add(path);
    return (
      <RemovableTile
        key={`${path}-${at}`}
        isVideo
        label="removeVideo"
        markSize={24}
        onRemove={() => onRemove(path, 'uri')}
      >
        <VideoProgress progress={percent} />
      </RemovableTile>
    );
  });

/**
 * Takes the look first and returns the function that draws a list with it. On removal the record
 * is passed on whole, with its thumbnail and address repeated as `thumb` and `url`, and 'media'
 * marks it as a record instead of a path.
 */
const uploadedTiles =
  (look: Pick<RemovableProps, 'isVideo' | 'label' | 'markSize'>) => (items: UploadedMedia[], onRemove: Removal) =>
    items.map((item) => (
      <RemovableTile
        key={item.upload_id}
        {...look}
        uri={item.upload_thumb}
        onRemove={() => onRemove({ ...item, thumb: item.upload_thumb, url: item.upload }, 'media')}
      />
    ));

export const renderUploadedMedia = uploadedTiles({ label: 'removePhoto', markSize: 30 });
export const renderUploadedVideo = uploadedTiles({ label: 'removeVideo', markSize: 20, isVideo: true });

/**
 * The spoken label gets the full name, while the tile shows it shortened.
 */
export const renderUploadedFiles = (files: UploadedFile[], onRemove: (file: UploadedFile) => void) =>
  files.map((file) => (
    <RemovableTile
      key={file.id}
      label="removeDocument"
      name={nameOf(file)}
      markSize={20}
      onRemove={() => onRemove(file)}
    >
      <FileName file={file} />
    </RemovableTile>
  ));

/**
 * Without an address there is no tile at all, which covers both NO_GIF and a GIF whose `url` is
 * empty.
 */
export const renderSelectedGif = ({ gif }: SelectedGif, onRemove: () => void) =>
  gif?.url ? (
    <GifRenderer
      gif={gif.url}
      showRemoveButton
      onRemoveButtonPress={onRemove}
      containerStyle={tileStyles.square}
      style={styles.picture}
    />
  ) : null;

/**
 * The hidden overflow is what clips the absolutely placed picture to the rounded corners.
 */
export const tileStyles = StyleSheet.create({
  square: {
    width: IMAGE_PREVIEW_HEIGHT,
    height: IMAGE_PREVIEW_HEIGHT,
    marginTop: IMAGE_PREVIEW_MARGIN,
    marginEnd: IMAGE_PREVIEW_MARGIN,
    borderRadius: 10,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 4,
    backgroundColor: LIGHT_GREY_COLOR,
  },
});

/**
 * The cross and the video sign are placed by `end` and `start`, so they swap sides in a
 * right-to-left layout.
 */
const styles = StyleSheet.create({
  video: { width: VIDEO_PREVIEW_WIDTH, height: VIDEO_PREVIEW_HEIGHT, backgroundColor: '#3a3f47' },
  picture: { position: 'absolute', width: '100%', height: '100%' },
  veil: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0,0,0,0.35)' },
  corner: { position: 'absolute', top: 3, end: 3 },
  closeMark: { borderRadius: 15, alignItems: 'center', justifyContent: 'center', backgroundColor: DARK_GREY_COLOR },
  videoIcon: { position: 'absolute', top: 6, start: 6 },
  small: { fontSize: 12, lineHeight: 15, paddingHorizontal: 6, textAlign: 'center' },
  onDark: { color: WHITE_COLOR },
});
