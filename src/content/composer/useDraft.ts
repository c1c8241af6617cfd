import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { getCurrentUserId } from '@/members/users/selectors';
import type { Navigation } from '@/navigation';
import type { RootState } from '@/store/state';
import { RichTextContext } from '../editor/context';
import { getInitialGif } from './attachments/stored';
import { isBlank } from './text';
import type { AttachmentsApi } from './types';

/** What was begun in an editor: its text as HTML, its attachments, and all else that its form holds. */
type Draft<More> = More & { text: string; attached?: ReturnType<typeof attachedTo> };

export interface DraftSlot<More = unknown> {
  /** What was left here when the editor was last open. */
  draft?: Draft<More>;
  keep: (draft?: Draft<More>) => void;
}

/** Of each store, by the member and the place. They last as long as the app runs. */
const allDrafts = new WeakMap<object, Map<string, unknown>>();

/** What the member began to write at this place, and where to keep it. Without a place nothing is kept. */
export function useDraft<More = unknown>(place: string | undefined): DraftSlot<More> {
  const store = useStore<RootState>();
  const key = place && `${getCurrentUserId(store.getState())} ${place}`;
  const [draft] = useState(() => (key ? (allDrafts.get(store)?.get(key) as Draft<More> | undefined) : undefined));
  const keep = (next?: Draft<More>) => {
    if (!key) return;
    const drafts = allDrafts.get(store) ?? new Map<string, unknown>();
    allDrafts.set(store, drafts);
    if (next) drafts.set(key, next);
    else drafts.delete(key);
  };
  return { draft, keep };
}

interface Closing<More> {
  /** The composer in which it is written, if that takes attachments. */
  api?: AttachmentsApi;
  /** All else that the form holds. */
  more: More;
  /** Whether `more` alone is worth keeping. */
  isBegun?: boolean;
  /** The request that sends what is written. */
  getRequest?: (state: RootState) => { loading?: unknown; success?: unknown };
  /** Whether it is under way with all that stands in the editor. */
  isSending?: () => boolean;
  /** Whether the site has it. */
  isSent?: boolean;
  /** Of the editor's screen. Otherwise the editor closes when it is taken away. */
  navigation?: Pick<Navigation, 'addListener'>;
}

/**
 * A swipe, a tap beside a sheet or the phone's back button closes an editor, also by mistake. What was written is there
 * again when the same editor opens next. What is being sent comes back only if the site refuses it. Returns what throws
 * the draft away.
 */
export function useKeptDraft<More>({ keep }: DraftSlot<More>, closing: Closing<More>): () => void {
  const store = useStore<RootState>();
  const richText = use(RichTextContext);
  const isDiscarded = useRef(false);

  const close = useEffectEvent(() => {
    const { api, more, isBegun, getRequest, isSending, isSent } = closing;
    const { text } = richText.get();
    const hasContent = isBegun || !isBlank(text) || (api && hasAttachment(api));
    const isWanted = hasContent && !isSent && !isDiscarded.current;
    const draft = isWanted ? { ...more, text, attached: api && attachedTo(api) } : undefined;
    if (!draft || !isSending?.() || !getRequest) return keep(draft);
    keep();
    const stop = store.subscribe(() => {
      const { loading, success } = getRequest(store.getState());
      if (loading) return;
      stop();
      if (!success) keep(draft);
    });
  });

  const { navigation } = closing;
  // The screen itself goes only when its animation has ended, and may be opened anew before.
  useEffect(() => (navigation ? navigation.addListener('beforeRemove', () => close()) : () => close()), [navigation]);
  return () => {
    isDiscarded.current = true;
  };
}

export const hasAttachment = ({ tqMedia, tqVideos, tqFiles, gifParam }: AttachmentsApi) =>
  tqMedia.length + tqVideos.length + tqFiles.length > 0 || Boolean(gifParam?.url);

/** Attachments as a composer starts with them. */
const attachedTo = ({ tqMedia, tqVideos, tqFiles, gifParam, previewUrl }: AttachmentsApi) => ({
  initialMediaState: tqMedia,
  initialVideosState: tqVideos,
  initialFilesState: tqFiles,
  initialGifValue: getInitialGif(gifParam && { preview_url: gifParam.url, video_url: gifParam.mp4 }),
  ...(previewUrl && { previewData: '', linkEmbedUrl: previewUrl }),
});
