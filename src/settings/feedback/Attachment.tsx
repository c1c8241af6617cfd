/*
 * Lets a message carry one media file, whose state belongs to the parent. Without a file it shows
 * a picker button, and with one a preview and a delete button. Both ways report through
 * `onChange`, and `undefined` means that the file was removed.
 */
import { Image, StyleSheet, Text, View } from 'react-native';
import type { LocalFile } from '@/api/types';
import { PhotoPicker } from '@/members/photo/components/PhotoPicker';
import { AppButton } from '@/ui/buttons';
import { Icon, IconButton } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';

interface Props {
  /**
   * Prefix of the translation keys, so that feedback and bug reports have their own wording.
   */
  texts: 'appFeedback' | 'appReportBug';
  file: LocalFile | undefined;
  onChange: (file: LocalFile | undefined) => void;
}

/** A screenshot is of use only at its full size. */
const unscaled = { width: undefined, height: undefined };

/** The one picture or video that goes with a message. */
export const Attachment = ({ texts, file, onChange }: Props) => {
  const { t, global, colors } = useLook();
  // A picked file without a name gets one from its MIME type: `image/png` becomes
  // `attachment.png`.
  if (!file) {
    return (
      <PhotoPicker
        bothMimeTypes
        title={t(`${texts}:optionsTitle`)}
        imagePickerProps={unscaled}
        imageRequested={(uri, _kind, { mime, filename }) =>
          onChange({ uri, type: mime, name: filename || `attachment.${mime.split('/')[1]}` })
        }
        style={styles.below}
      >
        {(open) => (
          <AppButton isSecondary debounce={500} label={t(`${texts}:uploadMedia`)} onPress={open} style={styles.add} />
        )}
      </PhotoPicker>
    );
  }
  // Only a type that begins with `video/` gets the icon. A file without a type is drawn as an
  // image. The name takes the remaining width on one line, so a long one can't push out the delete
  // button.
  return (
    <View style={[styles.row, styles.below]}>
      {file.type?.startsWith('video/') ? (
        <Icon fontIconName="file-video" weight={400} size={40} tintColor={colors.textIconColor} />
      ) : (
        <Image source={{ uri: file.uri }} style={styles.picture} />
      )}
      <Text numberOfLines={1} style={[global.text, styles.name]}>
        {file.name}
      </Text>
      <IconButton
        icon={{ fontIconName: 'trash', weight: 400 }}
        accessibilityLabel={t(`${texts}:deleteMedia`)}
        tintColor={colors.warningColor}
        hitSlop={10}
        pressHandler={() => onChange(undefined)}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  below: { marginBottom: 20 },
  add: { minHeight: 44, borderRadius: 12 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  picture: { width: 56, height: 56, borderRadius: 8 },
  name: { flex: 1 },
});
