/*
 * Offers three ways to change a video's poster as a radio list in a sheet, with one option open at
 * a time. The video's posters are fetched and split by can_delete into uploaded ones and
 * suggestions. The open option reports its pick to the editor as a file or an attachment id, and
 * nothing is sent until the button applies it. Removing an uploaded poster is different: it is
 * requested at once, and the list changes before the answer. Refusals show in a notice inside the
 * editor, while a successful replacement is told by a toast of the app.
 */
import { use, useEffect, useRef, useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { getApi } from '@/api';
import type { MediaRecord, PosterRecord } from '@/api/records';
import type { TextKey } from '@/i18n';
import type { Id } from '@/lib/id';
import { isOfType, type ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useRequest } from '@/store/react/useRequest';
import { AppButton } from '@/ui/buttons';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { BottomSheetHeader, SheetScrollView } from '@/ui/modals';
import { TimedNotice, type TimedNoticeHandle } from '@/ui/overlays/TimedNotice';
import { HEADERHEIGHT } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { ToastContext } from '@/ui/toasts';
import { TallModal } from '../TallModal';
import { videoThumbDeleteRequested, videoThumbReplaceRequested, type PosterRequest } from '../uploads/actions';
import type { PosterFile } from './files';
import { FramePosterPicker } from './FramePosterPicker';
import { SuggestedPosterPager } from './SuggestedPosterPager';
import { UploadPosterBox } from './UploadPosterBox';

/**
 * Lets a late answer be told apart as refusal or success with isOfType. The const assertion keeps
 * the literal types from which Refused is made.
 */
const refused = [ActionTypes.VIDEO_THUMB_REPLACE_FAILURE, ActionTypes.VIDEO_THUMB_DELETE_FAILURE] as const;
type Refused = ActionOf<(typeof refused)[number]>;

type Mode = 'upload' | 'suggested' | 'choose';

/** Undefined while they load; none when that failed. */
const usePosters = (videoId: Id) => {
  const config = useAppSelector((state) => state.config);
  const [posters, setPosters] = useState<PosterRecord[]>();
  useEffect(() => {
    // An answer may still arrive after the cleanup. The flag keeps one for an earlier video or
    // config from overwriting the present list.
    let isCurrent = true;
    const { promise, cancel } = getApi(config).getVideoThumbnails(videoId);
    // The catch comes before the then, so a failed request ends as an empty list and the loading
    // state is over.
    void promise.catch(() => []).then((found) => isCurrent && setPosters(found));
    return () => {
      // Lowered before cancel, so that whatever cancelling does to the promise no longer reaches
      // the state.
      isCurrent = false;
      cancel();
    };
  }, [config, videoId]);
  // The setter is handed out too, because the editor drops a poster from the list before its
  // removal is confirmed.
  return [posters, setPosters] as const;
};

interface OptionProps {
  title: TextKey;
  description: TextKey;
  isSelected: boolean;
  onSelect: () => void;
  children: ReactNode;
}

/**
 * The children are mounted only while the option is selected, so the component inside starts
 * afresh whenever its option is opened again.
 */
const OptionBox = ({ title, description, isSelected, onSelect, children }: OptionProps) => {
  const { t, global, colors } = useLook();
  return (
    <View style={[styles.option, { borderColor: colors.borderColor }]}>
      <Pressable role="radio" aria-checked={isSelected} onPress={onSelect} style={styles.optionHead}>
        <View style={styles.optionTexts}>
          <Text style={[global.text, styles.optionTitle]}>{t(title)}</Text>
          {isSelected && <Text style={global.itemMeta}>{t(description)}</Text>}
        </View>
        <View style={[styles.mark, isSelected && { borderWidth: 8, borderColor: colors.primaryColor }]} />
      </Pressable>
      {isSelected && <View style={styles.optionContent}>{children}</View>}
    </View>
  );
};

interface Props {
  video: MediaRecord;
  parentActivityId?: Id;
  closeThumbModal: () => void;
  closeCollectionModal: () => void;
}

/** Lets a video's owner upload its poster, take a suggested one, or cut one from the video. */
export const PosterEditor = ({ video, parentActivityId, closeThumbModal, closeCollectionModal }: Props) => {
  const { t } = useLook();
  const dispatch = useDispatch();
  const { showToast } = use(ToastContext);
  // A missing or non-numeric setting becomes NaN, and the || turns that, as well as 0, into
  // undefined, which stands for no limit. A setting of '50' gives 50.
  const maxSize = useAppSelector(
    (state) => Number(getPlatformSettings(state)[Settings.MAX_SIZE_ALLOWED_MEDIA]) || undefined,
  );
  const [error, setError] = useState('');
  const errorNotice = useRef<TimedNoticeHandle>(null);

  const [posters, setPosters] = usePosters(video.id);
  const [mode, setMode] = useState<Mode>('upload');
  // Both the upload option and the frame option write here, so the last one to report decides.
  const [file, setFile] = useState<PosterFile>();
  // Undefined until the pager reports a page.
  const [chosenId, setChosenId] = useState<Id>();
  // The comparison is strict, so a record without can_delete counts neither as a suggestion nor,
  // further down, as an uploaded poster. Of three records with true, false and no value, this
  // keeps one.
  const suggestions = posters?.filter(({ can_delete }) => can_delete === false) ?? [];
  // The first suggestion counts as chosen until the user turns to another, so it can be applied
  // right away. With suggestions 7 and 9 this is 7, and 9 once the pager has reported it.
  const suggestionId = chosenId ?? suggestions[0]?.attachment_id;

  // Serves both requests. The notice is always mounted and gets its text from the state, so
  // setting the error is not enough: it must also be presented through its handle.
  const tellRefusal = ({ errorCode }: Refused) => {
    setError(errorCode);
    errorNotice.current?.present();
  };
  // The app's own notice, since one of the editor would go with the viewer.
  const tellSuccess = () => showToast(t('toasts:thumbSuccess'));
  // A success also calls closeCollectionModal, while a refusal leaves the editor open with the
  // pick still in place for another try.
  const replacing = useRequest([ActionTypes.VIDEO_THUMB_REPLACE_SUCCESS], [ActionTypes.VIDEO_THUMB_REPLACE_FAILURE], {
    onSuccess: () => {
      tellSuccess();
      closeCollectionModal();
    },
    onRefusal: tellRefusal,
    // A late answer can be of either kind. A refusal shows its code in a toast instead of the
    // editor's notice, and the rest count as success; no modal is closed from here.
    onLate: (answer) => (isOfType(answer, ...refused) ? showToast(answer.errorCode) : tellSuccess()),
  });
  // The list as it was before the latest removal. It is a ref because nothing on screen depends on
  // it.
  const beforeRemoval = useRef(posters);
  // Needs no onSuccess, since the poster has already left the list by then.
  const removing = useRequest([ActionTypes.VIDEO_THUMB_DELETE_SUCCESS], [ActionTypes.VIDEO_THUMB_DELETE_FAILURE], {
    onRefusal: (refusal) => {
      setPosters(beforeRemoval.current);
      tellRefusal(refusal);
    },
    // Only a refusal is worth telling here; a late success stays silent, unlike that of a
    // replacement.
    onLate: (answer) => isOfType(answer, ...refused) && showToast(answer.errorCode),
  });

  // Either request keeps the button busy, so a replacement cannot start while a removal is under
  // way.
  const isUpdating = replacing.isSending || removing.isSending;

  const target = { videoId: video.id, parentActivityId };
  // Turns the current pick into one request. With suggestion 9 in view in the suggested mode, it
  // sends mediatype 'id' and attachmentId 9; a picked file goes out with its path, type and name
  // and mediatype 'file'. With neither a suggestion to send nor a file, a press does nothing.
  const apply = () => {
    if (isUpdating) return;
    const replace = (poster: Omit<PosterRequest, 'videoId'>) => {
      setError('');
      replacing.send(() => dispatch(videoThumbReplaceRequested({ ...target, ...poster })));
    };
    if (mode === 'suggested' && suggestionId !== undefined) replace({ mediatype: 'id', attachmentId: suggestionId });
    else if (file) replace({ ...file, mediatype: 'file' });
  };
  // Takes the poster off the screen without waiting for the answer. With posters 4, 7 and 9,
  // removing 4 leaves 7 and 9, and a refusal brings all three back from beforeRemoval.
  const remove = (attachmentId: Id) => {
    setError('');
    removing.send(() => dispatch(videoThumbDeleteRequested({ ...target, mediatype: 'id', attachmentId })));
    beforeRemoval.current = posters;
    setPosters(posters?.filter(({ attachment_id }) => attachment_id !== attachmentId));
  };
  const option = (name: Mode) => ({
    isSelected: mode === name,
    // The animation has to be set up before the state changes, because it applies to the next
    // layout.
    onSelect: () => {
      defaultLayoutAnimation();
      setMode(name);
    },
  });

  return (
    <>
      <BottomSheetHeader title={t('videos:changeThumbnail')} onClose={closeThumbModal} />
      <SheetScrollView contentContainerStyle={styles.options}>
        <OptionBox {...option('upload')} title="videos:uploadImage" description="videos:uploadImageText">
          <UploadPosterBox
            videoThumbs={posters?.filter(({ can_delete }) => can_delete === true) ?? []}
            loading={!posters}
            maxSize={maxSize}
            getImageHandler={setFile}
            onRemoveThumbnail={removing.isSending ? undefined : remove}
          />
        </OptionBox>
        <OptionBox {...option('suggested')} title="videos:suggestedThumbnail" description="videos:chooseImageText">
          <SuggestedPosterPager
            videoThumbs={suggestions}
            loadingThumbnails={!posters}
            selectedID={suggestionId}
            getIdHandler={setChosenId}
          />
        </OptionBox>
        <OptionBox {...option('choose')} title="videos:chooseFromVideo" description="videos:generateImageText">
          <FramePosterPicker video={video} getImageHandler={setFile} />
        </OptionBox>
      </SheetScrollView>
      <AppButton
        label={t('videos:changeThumbnail')}
        loading={isUpdating}
        debounce={0}
        onPress={apply}
        style={styles.apply}
      />
      <TimedNotice ref={errorNotice} title={error} style={styles.notice} />
    </>
  );
};

/**
 * Keeps the visibility for the modal and hands the rest on. The modal's own request to close and
 * the header's button both end in closeThumbModal.
 */
export const PosterEditorModal = ({ thumbModalVisible, ...editor }: Props & { thumbModalVisible: boolean }) => (
  <TallModal visible={thumbModalVisible} onRequestClose={editor.closeThumbModal} gap={HEADERHEIGHT - 15}>
    <PosterEditor {...editor} />
  </TallModal>
);

const styles = StyleSheet.create({
  options: { paddingHorizontal: 16, paddingVertical: 10, gap: 10 },
  option: { borderWidth: 1, borderRadius: 12 },
  optionHead: { flexDirection: 'row', gap: 12, padding: 16 },
  optionTexts: { flex: 1, alignSelf: 'center', gap: 3 },
  optionTitle: { fontWeight: '600' },
  optionContent: { paddingHorizontal: 16, paddingBottom: 16 },
  mark: { width: 25, height: 25, borderRadius: 13, borderWidth: 1.5, borderColor: '#bbb' },
  apply: { margin: 16 },
  notice: { top: 60, backgroundColor: '#000' },
});
