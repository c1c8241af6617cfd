import { useIsFocused } from '@react-navigation/native';
import { useEffect } from 'react';
import { useDispatch } from 'react-redux';
import type { DocumentRecord, ForumReply, ForumTopic } from '@/api/records';
import {
  convertToPlatformMedia,
  convertToPlatfromDocument,
  getInitialGif,
  withAttachments,
} from '@/content/composer/attachments/stored';
import type { ComposerSubmission, UploadedMedia } from '@/content/composer/types';
import { fixNBSP } from '@/lib/text';
import type { Action } from '@/store/action';

// What the editors of topics and of replies do alike.

/** A tile shows the file's name, not its address. */
const named = ({ id, attachment_id = id, filename, title, download_url }: DocumentRecord) => ({
  attachment_id,
  attachment_data: { full: filename || title, thumb: download_url },
});

/** What is attached to an edited topic or reply, as the composer takes it. */
export const attachedOf = (edited?: ForumTopic | ForumReply) =>
  withAttachments({
    initialMediaState: convertToPlatformMedia(edited?.bbp_media),
    initialVideosState: convertToPlatformMedia(edited?.bbp_videos),
    initialFilesState: convertToPlatfromDocument(edited?.bbp_documents?.map(named)),
    initialGifValue: getInitialGif(edited?.bbp_media_gif),
    previewData: edited?.preview_data,
    linkEmbedUrl: edited?.link_embed_url,
  });

const uploadIds = (uploads: (UploadedMedia & { id?: number })[]) =>
  uploads.map(({ upload_id, id }) => upload_id || id).join(',');

/** The part of a request that comes from the composer. */
export const submissionToArgs = ({
  text,
  tqMedia,
  tqVideos,
  tqFiles,
  gifParam,
  previewParams,
}: ComposerSubmission) => ({
  content: fixNBSP(text),
  gifUrl: gifParam?.url,
  gifMp4: gifParam?.mp4,
  tessarineMediaIds: uploadIds(tqMedia),
  tessarineVideoIds: uploadIds(tqVideos),
  tessarineDocIds: tqFiles.map(({ id }) => id).join(','),
  ...previewParams,
});

/** `start` forgets the last save's outcome, and `exit` the uploads. */
export function useEditorVisits(start: () => Action, exit: () => Action) {
  const dispatch = useDispatch();
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return undefined;
    dispatch(start());
    return () => void dispatch(exit());
  }, [isFocused, dispatch, start, exit]);
}
