/*
 * Adds a choice of site photos and a privacy to `MediaForm`, checks what is submitted and hands it
 * to the caller's `submit`. Photos arrive in two ways: uploads from the phone live in the composer
 * and come with the submission as `tqMedia`, while those picked on `AlbumAddPhotosScreen` live in
 * `selected`. `check` joins the two into one list of ids. What was begun earlier comes back from
 * the draft kept under `place`.
 */
import { useState } from 'react';
import { Keyboard } from 'react-native';
import { confirmRemoval } from '@/content/composer/attachments/kinds';
import { renderUploadedMedia } from '@/content/composer/attachments/tiles';
import type { ComposerPageApi, ComposerSubmission, Removal, UploadedMedia } from '@/content/composer/types';
import { useDraft, type Begun } from '@/content/composer/useDraft';
import type { useFormRequest } from '@/content/composer/useFormRequest';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { openScreen, type Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import { useScrollableModal } from '@/ui/modals';
import { UploadOptionsSheet, uploadTexts } from '../albums/components/sheets';
import type { PhotoViewModel } from '../records/viewModels';
import { AddTile, MediaForm, pickFromPhone, PUBLIC, type Chosen } from './MediaForm';

const texts = {
  title: 'album:headerTitle',
  cancel: 'album:createNewHeaderLeft',
  post: 'album:createNewHeaderRight',
  placeholder: 'album:createNewPlaceholder',
} as const;

/**
 * Gives a site photo the shape of an upload, so both kinds can be drawn and sent alike. The
 * photo's own `id` is used only where `attachment_id` is undefined; a null would be kept.
 */
const asUpload = ({ id, attachment_id = id, photo }: PhotoViewModel): UploadedMedia => ({
  upload_id: attachment_id,
  upload: photo?.full,
  upload_thumb: photo?.thumb,
});

interface Props {
  navigation: Navigation;
  /** Where a draft belongs. */
  place: string;
  groupId?: Id;
  /**
   * If false, the previews are left out together with the tile that adds photos.
   */
  showMediaUpload?: boolean;
  /** The form adds photos without an album, so it needs at least one. */
  isPhoto?: boolean;
  sending: ReturnType<typeof useFormRequest>;
  submit: (title: string, uploadIds: number[], privacy: string) => void;
}

/** A title, a privacy, and photos from the phone or from those that the member has on the site. */
export function AlbumForm({ navigation, place, groupId, showMediaUpload = true, isPhoto, sending, submit }: Props) {
  const { t } = useTranslation();
  const sheet = useScrollableModal();
  const kept = useDraft<Begun<Chosen>>(place);
  const [privacy, setPrivacy] = useState(kept.draft?.privacy ?? PUBLIC);
  // The draft gives just the first value. Later changes live here and reach the draft through
  // `chosen`.
  const [selected, setSelected] = useState(kept.draft?.selected ?? []);

  const check = ({ text, tqMedia }: ComposerSubmission) => {
    // Uploads from the phone come first: with 7 uploaded and 3 and 5 selected, the ids are 7, 3,
    // 5.
    const uploadIds = [...tqMedia, ...selected].map(({ upload_id }) => upload_id);
    // One alert at a time, with missing photos told before a missing title. An album may be
    // without photos. A title of nothing but spaces is refused, but one that passes is sent
    // untrimmed.
    if (isPhoto && !uploadIds.length) alert(t('messages:emptyPostTitle'), t('messages:cantBeEmpty'));
    else if (!text.trim()) alert(t('album:emptyPostTitle'), t('album:cantBeEmpty'));
    else submit(text, uploadIds, privacy);
  };
  const selectPhotos = () =>
    openScreen(navigation, 'AlbumAddPhotosScreen', {
      groupId,
      photoSelectionWithMeta: true,
      handleSubmit: ({ selectedPhotosWithMeta }) => {
        // The new choice replaces the former one and is not added to it.
        setSelected(Object.values(selectedPhotosWithMeta).map(asUpload));
        navigation.goBack();
      },
    });
  // Handles the site photos only. An upload is dropped by its `upload_id`, so removing 5 from 3, 5
  // and 7 leaves 3 and 7. A string matches none of them and leaves the list as it is.
  const remove: Removal = (gone) =>
    confirmRemoval(t, 'photo', () =>
      setSelected(selected.filter(({ upload_id }) => typeof gone === 'string' || upload_id !== gone.upload_id)),
    );
  const openSheet = () => {
    Keyboard.dismiss();
    sheet.openModal();
  };

  const renderMedia = (api: ComposerPageApi) =>
    showMediaUpload && (
      <>
        {renderUploadedMedia(selected, remove)}
        {api.defaultUploadedMediaRenderer()}
        {api.defaultLocalMediaRenderer()}
        <AddTile type="photo" onPress={openSheet} />
        <UploadOptionsSheet
          {...uploadTexts.photo}
          sheet={sheet}
          onUploadPress={() => void pickFromPhone(api, 'photo').then((isPicking) => isPicking || sheet.openModal())}
          onSelectPhotosPress={selectPhotos}
        />
      </>
    );
  return (
    <MediaForm
      {...{ navigation, texts, kept, sending, renderMedia }}
      chosen={{ privacy, selected }}
      initialPrivacy={PUBLIC}
      onSelectPrivacy={setPrivacy}
      onSubmit={check}
    />
  );
}
