import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { getCurrentUserId } from '@/members/users/selectors';
import type { Navigation } from '@/navigation';
import type { RootState } from '@/store/state';
import { RichTextContext } from '../editor/context';
import { getInitialGif } from './attachments/stored';
import { isBlank } from './text';
import type { AttachmentsApi } from './types';

/** What was begun in an editor: its text as HTML, and what else belongs to it there. */
type Draft<More> = More & { text: string };

interface Slot<More> {
  /** What was left here when the editor was last open. */
  draft?: Draft<More>;
  keep: (draft?: Draft<More>) => void;
}

/** Of each store, by the member and the place. They last as long as the app runs. */
const allDrafts = new WeakMap<object, Map<string, unknown>>();

/** What the member began to write at this place, and where to keep it. Without a place nothing is kept. */
export function useDraft<More = unknown>(place: string | undefined): Slot<More> {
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
  /** What is kept along with the text. */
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
export function useKeptDraft<More>({ keep }: Slot<More>, closing: Closing<More>): () => void {
  const store = useStore<RootState>();
  const richText = use(RichTextContext);
  const isDiscarded = useRef(false);

  const close = useEffectEvent(() => {
    const { more, isBegun, getRequest, isSending, isSent } = closing;
    const { text } = richText.get();
    const isWanted = (isBegun || !isBlank(text)) && !isSent && !isDiscarded.current;
    const draft = isWanted ? { ...more, text } : undefined;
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

/** Attachments as a composer starts with them. */
export const attachedTo = ({ tqMedia, tqVideos, tqFiles, gifParam }: AttachmentsApi) => ({
  initialMediaState: tqMedia,
  initialVideosState: tqVideos,
  initialFilesState: tqFiles,
  initialGifValue: getInitialGif(gifParam && { preview_url: gifParam.url, video_url: gifParam.mp4 }),
});
