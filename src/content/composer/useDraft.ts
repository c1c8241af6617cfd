import { NavigationContext } from '@react-navigation/native';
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

/** By site, member and place: what was begun, then what was refused later. They last as long as the app runs. */
const allDrafts = new Map<string, unknown[]>();

/** What an administrator writes while viewing as another member isn't that member's. */
const ownerIn = (state: RootState) =>
  `${state.auth.user?.user_id} as ${getCurrentUserId(state)} of ${state.config.server_url}`;

/** What the member began to write at this place, and where to keep it. Without a place nothing is kept. */
export function useDraft<More = unknown>(place: string | undefined): DraftSlot<More> {
  const store = useStore<RootState>();
  // When a session ends, its text is kept after its member has gone.
  const [owner] = useState(() => ownerIn(store.getState()));
  const key = place && `${place} by ${owner}`;
  const [draft] = useState(() => (key ? (allDrafts.get(key)?.at(-1) as Draft<More> | undefined) : undefined));
  const own = useRef(draft);
  const keep = (next?: Draft<More>) => {
    if (!key) return;
    // Others may have come back to this place since the editor was opened.
    const drafts = (allDrafts.get(key) ?? []).filter((other) => other !== own.current);
    own.current = next;
    allDrafts.set(key, next ? [...drafts, next] : drafts);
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
  /**
   * Whoever leaves an edit finds the record as it is. Only what they had sent, or changed in a session that ended, comes
   * back: unchanged, it would later be saved over a newer text.
   */
  isEdit?: boolean;
  /** Whether the site takes it, if all that stands in the editor is on its way: see `useSending`. */
  getPending?: () => Promise<boolean> | undefined;
  /** Whether the site has it. */
  isSent?: boolean;
  /** Of the editor's screen. Otherwise the editor closes when it is taken away. */
  navigation?: Pick<Navigation, 'addListener'>;
}

/**
 * A swipe, a tap beside a sheet, the phone's back button or the end of the session closes an editor, also by mistake.
 * What was written is there again when the same editor opens next. What is being sent comes back only if the site
 * refuses it. Returns what throws the draft away.
 */
export function useKeptDraft<More>({ draft: opened, keep }: DraftSlot<More>, closing: Closing<More>): () => void {
  const richText = use(RichTextContext);
  const chosen = ({ api, more }: typeof closing) => JSON.stringify([more, api && attachedTo(api)]);
  const [initiallyChosen] = useState(() => (closing.isEdit ? chosen(closing) : undefined));
  const isDiscarded = useRef(false);
  const isClosed = useRef(false);

  const close = useEffectEvent((isLeft: boolean) => {
    if (isClosed.current) return;
    isClosed.current = true;
    const { api, more, isBegun, isEdit, getPending, isSent } = closing;
    const { text } = richText.get();
    const hasContent = isBegun || !isBlank(text) || (api && hasAttachment(api));
    const isChanged = !isEdit || opened || richText.hasChanged() || chosen(closing) !== initiallyChosen;
    const isWanted = hasContent && isChanged && !isSent && !isDiscarded.current;
    const draft = isWanted ? { ...more, text, attached: api && attachedTo(api) } : undefined;
    const pending = getPending?.();
    if (!draft || !pending) return keep(isEdit && isLeft ? undefined : draft);
    keep();
    void pending.then((isSaved) => !isSaved && keep(draft));
  });

  const { navigation } = closing;
  // The screen itself goes only when its animation has ended, and may be opened anew before.
  useEffect(() => navigation?.addListener('beforeRemove', () => close(true)), [navigation]);
  useEffect(() => () => close(false), []);
  return () => {
    isDiscarded.current = true;
  };
}

/**
 * The same for a form of plain fields: what it holds unsaved when the session ends, or when the site's new menu takes its
 * screen away, is there when the same member opens it next. Whoever leaves it themselves finds it as the site has it.
 * A form that hasn't loaded yet gives the draft itself as unsaved, and so leaves it where it is.
 */
export function useFormDraft<Fields>({ draft, keep }: DraftSlot<Fields>, unsaved: Fields | undefined) {
  const store = useStore<RootState>();
  const [owner] = useState(() => ownerIn(store.getState()));
  const navigation = use(NavigationContext);
  const isLeft = useRef(!navigation);
  useEffect(() => navigation?.addListener('beforeRemove', () => (isLeft.current = true)), [navigation]);
  const isTaken = unsaved !== draft;
  const take = useEffectEvent(() => keep());
  useEffect(() => {
    if (isTaken) take();
  }, [isTaken]);
  const close = useEffectEvent(() => {
    const hasSessionEnded = ownerIn(store.getState()) !== owner;
    if (unsaved && (hasSessionEnded || !isLeft.current)) keep({ ...unsaved, text: '' });
  });
  useEffect(() => () => close(), []);
}

export const hasAttachment = ({ tqMedia, tqVideos, tqFiles, gifParam }: AttachmentsApi) =>
  tqMedia.length + tqVideos.length + tqFiles.length > 0 || Boolean(gifParam?.url);

/** Attachments as a composer starts with them. */
function attachedTo({ tqMedia, tqVideos, tqFiles, gifParam, getPreviewUrl }: AttachmentsApi) {
  const linkEmbedUrl = getPreviewUrl();
  return {
    initialMediaState: tqMedia,
    initialVideosState: tqVideos,
    initialFilesState: tqFiles,
    initialGifValue: getInitialGif(gifParam && { preview_url: gifParam.url, video_url: gifParam.mp4 }),
    ...(linkEmbedUrl && { previewData: '', linkEmbedUrl }),
  };
}
