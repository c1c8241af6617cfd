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
import { formatTextForDisplay } from '@/content/composer/text';
import type { ComposerSubmission, Recorded, UploadedMedia } from '@/content/composer/types';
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

const hasFrame = (html: string) => /<iframe\b/i.test(html);
/** On a line of its own, but not within code. */
const LINK_ALONE = /^[ \t]*(https?:\/\/[^\s<>"]+)[ \t]*$(?![^<]*<\/(?:code|pre)>)/gim;

/**
 * The text of a topic or reply with a film. WordPress makes a film of a link that has a line or paragraph to itself, but
 * takes frames out of what members send. So the editor gets the link. Nothing where no such film is.
 */
export function textWithFilm(edited?: ForumTopic | ForumReply): string | undefined {
  const { raw = '', rendered = '' } = edited?.content ?? {};
  if (!raw || hasFrame(raw) || !hasFrame(rendered)) return undefined;
  return formatTextForDisplay(raw.replaceAll(LINK_ALONE, '<p>$1</p>'));
}

/** What goes out again if the member leaves it untouched. */
export const recordedOf = (edited: ForumTopic | ForumReply | undefined, shownText: string): Recorded | undefined =>
  edited && {
    text: edited.content?.raw || edited.content?.rendered || '',
    shownText,
    previewData: edited.preview_data ?? null,
    linkEmbedUrl: edited.link_embed_url,
  };

const uploadIds = (uploads: (UploadedMedia & { id?: number })[]) =>
  uploads.map(({ upload_id, id }) => upload_id || id).join(',');

/** The part of a request that comes from the composer. */
export function submissionToArgs(
  { text, tqMedia, tqVideos, tqFiles, gifParam, previewParams }: ComposerSubmission,
  edited?: ForumTopic | ForumReply,
) {
  /** The site's answer may leave out what is attached. An edit that doesn't name it either leaves it there. */
  const orLeftOut = (ids: string, field: 'bbp_media' | 'bbp_videos' | 'bbp_documents') =>
    ids || (edited && edited[field] === undefined ? null : ids);
  return {
    content: fixNBSP(text),
    gifUrl: gifParam?.url,
    gifMp4: gifParam?.mp4,
    tessarineMediaIds: orLeftOut(uploadIds(tqMedia), 'bbp_media'),
    tessarineVideoIds: orLeftOut(uploadIds(tqVideos), 'bbp_videos'),
    tessarineDocIds: orLeftOut(tqFiles.map(({ id }) => id).join(','), 'bbp_documents'),
    ...previewParams,
  };
}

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
