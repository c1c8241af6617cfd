/*
 * Holds the bottom sheets of an album's screen: options, the kind of media to add, and where that
 * media comes from. All three pass a title and a list of choices to one private sheet, which draws
 * the rows and decides when to close. The caller owns each sheet's handle and opens it; a pressed
 * choice normally closes the sheet and then runs its handler.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { TextKey } from '@/i18n';
import { IconButton, type GlyphName } from '@/ui/icons';
import { BottomSheetHeader, PortalScrollableModal, type useScrollableModal } from '@/ui/modals';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';

/**
 * The handle from `useScrollableModal`. The screen creates it, so it can open a sheet that is
 * rendered here.
 */
export type Sheet = ReturnType<typeof useScrollableModal>;

/**
 * `label` also serves as the React key, so no two choices of one sheet may share it.
 */
interface Choice {
  icon: GlyphName;
  label: TextKey;
  onPress: () => void;
  isDestructive?: boolean;
  /** The choice asks first, and closes the sheet itself. */
  staysOpen?: boolean;
}

function ChoiceSheet({ sheet, title, choices }: { sheet: Sheet; title: TextKey; choices: Choice[] }) {
  const { modalRef, closeModal } = sheet;
  const { t, global, colors } = useLook();
  // The dividing line is the top border of each row after the first, so neither end of the box
  // gets one.
  const renderChoice = ({ icon, label, onPress, isDestructive, staysOpen }: Choice, index: number) => {
    const color = isDestructive ? colors.warningColor : colors.textColor;
    return (
      <IconButton
        key={label}
        aria-label={t(label)}
        icon={{ fontIconName: icon, weight: 400 }}
        size={22}
        tintColor={color}
        touchableStyle={[styles.choice, index > 0 && [styles.divided, { borderColor: colors.borderColor }]]}
        renderText={() => <Text style={[global.filterText, { color }]}>{t(label)}</Text>}
        pressHandler={() => {
          // Closing comes before the handler, since the handler may open another sheet or screen.
          if (!staysOpen) closeModal();
          onPress();
        }}
      />
    );
  };
  return (
    <PortalScrollableModal ref={modalRef} HeaderComponent={<BottomSheetHeader title={t(title)} onClose={closeModal} />}>
      <View style={[global.roundBox, styles.box]}>{choices.map(renderChoice)}</View>
    </PortalScrollableModal>
  );
}

/**
 * Deleting stays open because its handler asks first: a cancelled question returns to the options,
 * and a confirmed one closes the sheet from the screen. Editing closes this sheet and then opens
 * the form.
 */
export const AlbumOptionsSheet = (props: { sheet: Sheet; onEdit: () => void; onDelete: () => void }) => (
  <ChoiceSheet
    sheet={props.sheet}
    title="photos:editAlbum"
    choices={[
      { icon: 'edit', label: 'photos:edit', onPress: props.onEdit },
      { icon: 'trash', label: 'photos:deleteAlbum', onPress: props.onDelete, isDestructive: true, staysOpen: true },
    ]}
  />
);

/**
 * The first of two steps: each choice closes this sheet, and its handler opens the upload options
 * for that kind of media.
 */
export const UploadMediaSheet = (props: { sheet: Sheet; onPhotosPress: () => void; onVideosPress: () => void }) => (
  <ChoiceSheet
    sheet={props.sheet}
    title="album:uploadMediaTitle"
    choices={[
      { icon: 'cloud-upload', label: 'album:uploadPhotosTitle', onPress: props.onPhotosPress },
      { icon: 'cloud-upload', label: 'album:uploadVideosTitle', onPress: props.onVideosPress },
    ]}
  />
);

/**
 * The keys are the media types by which the screen picks its texts. `as const` keeps the values as
 * literals, which `TextKey` needs; plain strings would not fit the props below.
 */
export const uploadTexts = {
  photo: {
    title: 'album:uploadPhotosTitle',
    uploadLabel: 'album:uploadPhotos',
    uploadSelectLabel: 'album:uploadSelectPhotos',
  },
  video: {
    title: 'album:uploadVideosTitle',
    uploadLabel: 'album:uploadVideos',
    uploadSelectLabel: 'album:uploadSelectVideos',
  },
} as const;

/**
 * The three texts come from one entry of `uploadTexts`, spread into the props by the screen.
 */
interface UploadOptionsProps {
  sheet: Sheet;
  title: TextKey;
  uploadLabel: TextKey;
  uploadSelectLabel: TextKey;
  onUploadPress: () => void;
  onSelectPhotosPress: () => void;
}

/** New files from the phone, or some that are on the site already. Both act once the sheet has begun to close. */
export function UploadOptionsSheet(props: UploadOptionsProps) {
  // On a press the shared sheet calls `closeModal` first, then the choice asks for a frame, and
  // only in that frame does the handler run.
  const { sheet, title, uploadLabel, uploadSelectLabel, onUploadPress, onSelectPhotosPress } = props;
  return (
    <ChoiceSheet
      sheet={sheet}
      title={title}
      choices={[
        { icon: 'cloud-upload', label: uploadLabel, onPress: () => requestAnimationFrame(onUploadPress) },
        { icon: 'checkbox', label: uploadSelectLabel, onPress: () => requestAnimationFrame(onSelectPhotosPress) },
      ]}
    />
  );
}

const styles = StyleSheet.create({
  box: { marginHorizontal: GUTTER, marginBottom: 12, padding: 0, overflow: 'hidden' },
  choice: { minHeight: 52, paddingHorizontal: 16, gap: 12 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth },
});
