/*
 * Holds the state behind a composer and passes it to renderPage, which draws the page, and to the
 * options bar. Hooks supply the attachments, the link preview and the GIF sheet. Submitting reads
 * the editor, refuses an empty post and hands everything to onSubmit. The fields are not emptied
 * then but only when a new createSuccess arrives, so a failed request loses nothing.
 */
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { isIos } from '@/platform/os';
import { getReferer } from '@/store/config';
import { RichTextContext } from '../editor/context';
import { readText, useEditor, writeText } from '../editor/inputRef';
import { useAttachments } from './attachments/useAttachments';
import { OptionsBar } from './OptionsBar';
import { renderPreview } from './preview/LinkPreviewCard';
import { useLinkPreview } from './preview/useLinkPreview';
import { formatTextToPost, isBlank } from './text';
import type { ComposerProps, Unfinished } from './types';
import { useGifSheet } from './useGifSheet';
import { useOneAtATime } from './useOneAtATime';

/** Tells the screen when the text or, in an edited comment, the attachments are no longer as they were. */
function useEditTracking({ textInputRef, isEditComment, isUpdated, setIsUpdated }: ComposerProps, isChanged: boolean) {
  const editor = useEditor(textInputRef);
  // An effect event sees the latest isUpdated without being a dependency, so the editor's listener
  // need not be attached anew.
  const mark = useEffectEvent(() => {
    if (!isUpdated) setIsUpdated?.(true);
  });
  // What on returns becomes the effect's clean-up. The editor is a dependency, so listening starts
  // once there is one.
  useEffect(() => editor?.on('html-change', () => mark()), [editor]);
  useEffect(() => {
    if (isEditComment && isChanged) mark();
  }, [isEditComment, isChanged]);
}

/** Whoever comes back to what they had begun learns which files they have to add again. */
function useLossTold(unfinished: ComposerProps['unfinished']) {
  const { t } = useTranslation();
  // Photos and videos are only counted, and a count of 0 is left out, while documents are listed
  // by name.
  const tell = useEffectEvent(({ photos, videos, documents }: Unfinished) => {
    const files = [
      ...(photos ? [t('photos:photoCount', { count: photos })] : []),
      ...(videos ? [t('videos:videoCount', { count: videos })] : []),
      ...documents,
    ];
    alert(t('editor:notKeptTitle'), t('editor:notKept', { files: files.join(', ') }));
  });
  // The effect compares by identity, so the caller must pass the same object between renders or
  // the alert appears again.
  useEffect(() => {
    if (unfinished) tell(unfinished);
  }, [unfinished]);
}

/** A success that stands already when the composer opens was somebody else's. */
function useOnSuccess(createSuccess: ComposerProps['createSuccess'], empty: () => void) {
  const last = useRef(createSuccess);
  const onSuccess = useEffectEvent(empty);
  useEffect(() => {
    if (createSuccess && createSuccess !== last.current) onSuccess();
    // Recorded on every change, also when the success is cleared. So true, false, true counts as a
    // new success, while a value that stays true does not.
    last.current = createSuccess;
  }, [createSuccess]);
}

/**
 * Behind every place where members write: it owns the attachments and their uploads, the link preview, the bar above
 * the keyboard, the GIF sheet and the list of mentions. The screen draws the page, with the editor in it.
 */
export function ComposerContainer(props: ComposerProps) {
  const { textInputRef, photosEnabled, videosEnabled, gifsEnabled, docsEnabled, commentDisabled, recorded } = props;
  const { t } = useTranslation();
  const richText = use(RichTextContext);
  const attachments = useAttachments(props);
  const preview = useLinkPreview(props);
  const gifs = useGifSheet(props, attachments.setSelectedGif);
  // The options bar reports its height here, and the page receives it as room to leave at the
  // bottom.
  const [bottomOffset, setBottomOffset] = useState(0);

  useEditTracking(props, attachments.isChanged);
  useLossTold(props.unfinished);
  // keepsText spares only the text; attachments and preview are cleared either way.
  useOnSuccess(props.createSuccess, () => {
    if (!props.keepsText) writeText(textInputRef, '');
    attachments.clear();
    preview.remove();
  });

  // A preview that is still loading counts as an upload, so a post cannot go out before its
  // preview is settled.
  const isUploading = attachments.api.isUploading || preview.isLoading;
  // Reading the text is asynchronous, which leaves time for a second press before onSubmit is
  // called; hence the wrapper around the whole run.
  const submit = useOneAtATime(async () => {
    const { tqMedia, tqVideos, tqFiles, gifParam } = attachments.api;
    if (isUploading) return;
    const text = await readText(textInputRef);
    const hasAttachment = tqMedia.length || tqVideos.length || tqFiles.length || attachments.selectedGif.gif?.url;
    // Blank text is accepted if there is a photo, a video, a file, a GIF or a link preview to
    // send.
    if (isBlank(text) && !hasAttachment && !preview.previewRecord) {
      return alert(t('messages:emptyPostTitle'), t('messages:emptyPostMessage'), [{ text: t('common:ok') }]);
    }
    gifs.close();
    // If the editor still shows exactly what was recorded, the recorded text is sent as it is;
    // after any change the editor's text is formatted instead.
    props.onSubmit?.({
      text: recorded && recorded.shownText === richText.get().text ? recorded.text : formatTextToPost(text),
      tqMedia,
      tqVideos,
      tqFiles,
      gifParam,
      previewParams: preview.params,
    });
  });

  // isUploading must follow the spread, because it replaces the attachments' own flag with one
  // that includes the preview.
  const shared = {
    ...attachments.api,
    isUploading,
    getPreviewUrl: preview.getPreviewUrl,
    onUploadImagePress: gifs.close,
  };
  const enabled = { photosEnabled, videosEnabled, gifsEnabled, docsEnabled };
  return (
    <View style={[styles.container, props.containerStyle]}>
      {props.renderPage({
        ...shared,
        ...attachments.removals,
        selectedGif: attachments.selectedGif,
        showGifSelector: gifs.showGifSelector,
        dismissWidgetModals: gifs.close,
        // On iOS the GIF sheet closes when the input gains focus; elsewhere focus leaves it alone.
        onInputFocus: () => isIos && gifs.close(),
        handleSubmit: () => void submit(),
        defaultPreviewRenderer: () => renderPreview({ ...preview, referer: props.referer ?? getReferer() }),
        bottomOffset,
      })}
      <OptionsBar
        composer={props}
        api={{ ...shared, ...enabled, commentDisabled, textInputRef, toggleGifSelector: gifs.toggleGifSelector }}
        bottomOffset={bottomOffset}
        onHeight={setBottomOffset}
      />
      {gifs.sheet}
    </View>
  );
}

const styles = StyleSheet.create({ container: { flex: 1, overflow: 'hidden' } });
