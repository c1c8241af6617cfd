/*
 * Lays out a screen around one picture: the caller's header, the picture, its captions and the
 * buttons. The body is drawn inside `PhotoPicker`, whose `open` goes to the upload button, while
 * the delete button calls the caller's `onDelete` directly. No state is kept here; the caller owns
 * the busy flag and the picture, and a new picture shows when it passes new children.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, ScrollView, StyleSheet, Text, View, type ActivityIndicatorProps } from 'react-native';
import { AppButton, warningInkOn } from '@/ui/buttons/AppButton';
import { AppImage } from '@/ui/images';
import type { AppImageProps } from '@/ui/images/AppImage';
import { GUTTER, useTheme, WHITE_COLOR } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { PictureKind } from '../actions';
import { PhotoPicker, type PhotoPickerProps } from './PhotoPicker';

interface Props extends Pick<PhotoPickerProps, 'imagePickerProps' | 'imageRequested'> {
  /**
   * Decides the layout only: a cover spans the width with its buttons side by side, a photo is
   * centred with them stacked.
   */
  kind: PictureKind;
  header: ReactNode;
  sheetTitle: string;
  /** The picture as it is now. */
  children: ReactNode;
  /** Paragraphs below it. */
  captions?: (string | undefined)[];
  /** Shows the spinner over the picture, and keeps both buttons from doing anything. */
  isBusy: boolean;
  spinner?: Pick<ActivityIndicatorProps, 'size' | 'color'>;
  /** Without it there is no "Delete Photo". */
  onDelete?: () => unknown;
}

const PRESS_GAP = 500;

/** Shows the photo or the cover of a member or a group, with buttons to replace and to remove it. */
export const PictureScreen = (props: Props) => {
  // What is left in `picker` is `imagePickerProps` and `imageRequested`, which go on to
  // `PhotoPicker` unread. Empty captions are dropped further down, so an unset text may be passed
  // as it is; each text is also its React key, so two equal captions would clash.
  const { kind, header, sheetTitle, children, captions = [], isBusy, spinner, onDelete, ...picker } = props;
  const { t, global, colors } = useLook();
  const isCover = kind === 'cover';
  const button = { disabled: isBusy, debounce: PRESS_GAP, style: isCover ? styles.coverButton : styles.photoButton };
  const deleteColor = warningInkOn(colors);

  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      {header}
      <ScrollView contentContainerStyle={styles.content}>
        <PhotoPicker {...picker} title={sheetTitle}>
          {(open) => (
            <>
              <View style={isCover ? styles.cover : styles.photo}>
                {children}
                {isBusy && (
                  <ActivityIndicator size="large" color={WHITE_COLOR} {...spinner} style={StyleSheet.absoluteFill} />
                )}
              </View>
              {captions.filter(Boolean).map((caption) => (
                <Text key={caption} style={[global.text, styles.caption, { color: colors.descTextColor }]}>
                  {caption}
                </Text>
              ))}
              <View style={isCover ? styles.sideBySide : styles.stacked}>
                <AppButton {...button} label={t('group:uploadPhoto')} onPress={open} />
                {onDelete && (
                  <AppButton
                    {...button}
                    isSecondary
                    label={t('profile:deletePhoto')}
                    labelStyle={{ color: deleteColor }}
                    onPress={onDelete}
                  />
                )}
              </View>
            </>
          )}
        </PhotoPicker>
      </ScrollView>
    </View>
  );
};

/** A cover as `PictureScreen` shows it. */
export const CoverPicture = ({ source }: Pick<AppImageProps, 'source'>) => (
  <View style={{ backgroundColor: useTheme().colors.coverImageBg, height: COVER_HEIGHT }}>
    <AppImage source={source} resizeMode="cover" style={styles.coverImage} />
  </View>
);

/**
 * Must stand above `styles`, which reads it while the module loads. `CoverPicture` may stand
 * higher, as it reads it only when rendered.
 */
const COVER_HEIGHT = 260;

/**
 * `row-reverse` puts the upload button, first in the tree, at the end of the row. Two cover
 * buttons and their gap need 160 + 8 + 160 = 328 points; on a narrower row `flexShrink` lets them
 * give way instead of overflowing.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { paddingBottom: 40 },
  photo: { alignSelf: 'center', marginVertical: 50 },
  cover: { marginBottom: 24 },
  coverImage: { width: '100%', height: COVER_HEIGHT },
  caption: { marginHorizontal: 2 * GUTTER, marginBottom: 16, textAlign: 'center' },
  stacked: { alignItems: 'center', gap: 12 },
  sideBySide: {
    flexDirection: 'row-reverse',
    justifyContent: 'center',
    gap: 8,
    marginTop: 12,
    marginHorizontal: GUTTER,
  },
  photoButton: { width: 165, minHeight: 40, paddingVertical: 0, justifyContent: 'center' },
  coverButton: {
    width: 160,
    flexShrink: 1,
    minHeight: 40,
    paddingVertical: 0,
    paddingHorizontal: 8,
    justifyContent: 'center',
  },
});
