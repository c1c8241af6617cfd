import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useStore } from 'react-redux';
import { onAppStateChange, type AppState } from '@/platform/appState';
import type { RootState } from '@/store/state';
import { RichTextContext } from '../editor/context';
import { attachedTo, hasAttachment, unfinishedOf } from './attachments/stored';
import { findDraft, lateSaves, ownerIn, placesBy, replaceDraft } from './drafts';
import { isBlank, wordsIn } from './text';
import type { AttachmentsApi, InitialAttachments, Unfinished } from './types';
import type { Changing, OwnChanges } from './useEditedRecord';

export interface DraftSlot<Held> {
  /** What was left here when the form was last open. */
  draft?: Held;
  keep: (draft?: Held, isSending?: boolean) => void;
}

/** What was begun in a composer: its text as HTML, its attachments, and all else that its form holds. */
export type Begun<More = unknown> = More & { text?: string; attached?: InitialAttachments };

/**
 * What the member began at one of these places, and where to keep it: whoever comes to any of them finds it. Without a
 * place nothing is kept.
 */
export function useDraft<Held = Begun>(...places: (string | undefined)[]): DraftSlot<Held> {
  const store = useStore<RootState>();
  // When a session ends, its text is kept after its member has gone.
  const [owner] = useState(() => ownerIn(store.getState()));
  const keys = placesBy(owner, places);
  const [opened] = useState(() => findDraft(keys));
  const own = useRef(opened);
  const keep = (draft?: Held, isSending?: boolean) => {
    if (keys.length === 0) return;
    // Others may have come back to these places since the form was opened.
    const next = draft && { draft, places: keys, isSending };
    replaceDraft(own.current, next);
    own.current = next;
  };
  return { draft: opened?.draft as Held | undefined, keep };
}

const LONGEST_SENDING = 60_000;

/** Field by field where it holds changes of a record: what was sent and belongs to the site by now isn't among them. */
const partsOf = (draft: unknown) => {
  const { own, unfinished } = (draft ?? {}) as Partial<ChangesDraft<object>>;
  return own ? { ...own, unfinished } : { draft };
};

/** An editor may write the same text in other tags. */
const readsSame = (...drafts: unknown[]) => {
  const [one, other] = drafts.map((draft) =>
    JSON.stringify(draft, (_, value: unknown) => (typeof value === 'string' ? wordsIn(value) : value)),
  );
  return one === other;
};

/** The form's request: `useRequest` and the hooks built on it give both. */
interface Sending {
  /** Whether the site takes it, while it is on its way. */
  getPending?: () => Promise<boolean> | undefined;
  /** Whether the site has it. */
  isSent?: boolean;
  /** The form gives what its member has changed in a record of the site, see `useOwnChanges`. */
  isEdit?: boolean;
}

/**
 * A swipe, a tap beside a sheet, a new menu or the end of the session closes a form, also by mistake. What it holds then
 * is there again when the same form opens next. Something new that is being sent comes back only if the site refuses it.
 * An edit is there at once: until it is saved, the site still gives the old record.
 */
function useKeeping<Held>(
  { keep }: DraftSlot<Held>,
  getDraft: () => Held | undefined,
  { getPending, isSent, isEdit }: Sending,
) {
  const navigation = use(NavigationContext);
  const isDiscarded = useRef(false);
  const closedWith = useRef<string>(undefined);

  const last = useRef<{ pending: Promise<boolean>; draft?: Held }>(undefined);
  useEffect(() => {
    const pending = getPending?.();
    if (pending && pending !== last.current?.pending) last.current = { pending, draft: getDraft() };
  });
  /** What is written after it was sent is no part of that. */
  const hasWrittenOn = () => {
    if (!last.current) return false;
    const sent: Record<string, unknown> = partsOf(last.current.draft);
    return Object.entries(partsOf(getDraft())).some(([name, part]) => !readsSame(part, sent[name]));
  };
  const getHeld = () => (isDiscarded.current || (isSent && !hasWrittenOn()) ? undefined : getDraft());

  const close = useEffectEvent(() => {
    const draft = getHeld();
    // A sheet may outlast its screen. Whoever has opened the form anew meanwhile has what was in it.
    const content = JSON.stringify(draft) ?? '';
    if (content === closedWith.current) return;
    closedWith.current = content;
    const pending = getPending?.();
    const isAllSent = !hasWrittenOn();
    if (draft && isEdit && (pending || isSent)) {
      const sent = last.current ? last.current.draft : draft;
      const begun: Held & { sent?: unknown } = { ...draft, sent: (sent as OwnChanges<object> | undefined)?.own };
      keep(begun);
      void pending?.then((isSaved) => {
        if (!isSaved) return void (begun.sent = undefined);
        if (isAllSent) keep();
        lateSaves.tell();
      });
      return undefined;
    }
    if (!draft || !pending || !isAllSent) return keep(draft);
    keep(draft, true);
    // The site may never answer.
    const timer = setTimeout(() => keep(draft), LONGEST_SENDING);
    void pending.then((isSaved) => {
      clearTimeout(timer);
      keep(isSaved ? undefined : draft);
    });
  });

  // The phone may end the app behind others without a word, and a person while it is inactive among the open apps. In
  // front, the form itself holds all.
  const isBehind = useRef(false);
  const follow = useEffectEvent((state: AppState) => {
    if (closedWith.current !== undefined) return;
    isBehind.current = state !== 'active';
    keep(isBehind.current ? getHeld() : undefined);
    if (!hasWrittenOn()) void getPending?.()?.then((isSaved) => isSaved && isBehind.current && keep());
  });
  useEffect(() => onAppStateChange((state) => follow(state)), []);

  // The screen itself goes only when its animation has ended, and may be opened anew before.
  useEffect(() => navigation?.addListener('beforeRemove', () => close()), [navigation]);
  useEffect(() => () => close(), []);
  return () => {
    isDiscarded.current = true;
  };
}

/**
 * For a form of plain fields, which gives what it holds unsaved, or what reads that. One that hasn't loaded yet gives the
 * draft itself, and so leaves it where it is. Returns what throws it away, for "Cancel" and "Discard".
 */
export const useFormDraft = <Held extends object | string>(
  kept: DraftSlot<Held>,
  unsaved: Held | undefined | (() => Held | undefined),
  sending: Sending = {},
) => useKeeping(kept, () => (typeof unsaved === 'function' ? unsaved() : unsaved), sending);

interface Composition<More> extends Sending {
  /** The composer in which it is written, if that takes attachments. */
  api?: AttachmentsApi;
  /** All else that the form holds. */
  more: More;
  /** Whether `more` alone is worth keeping. */
  isBegun?: boolean;
  /** The text of a composer whose input isn't the rich-text editor. */
  getText?: () => string;
}

/** For a composer, with its text and its finished uploads. Returns what throws the draft away. */
export function useKeptDraft<More>(
  kept: DraftSlot<Begun<More>>,
  { api, more, isBegun, getText, ...sending }: Composition<More>,
): () => void {
  const richText = use(RichTextContext);
  const getDraft = () => {
    const text = getText ? getText() : richText.get().text;
    const unfinished = api && unfinishedOf(api);
    if (!isBegun && isBlank(text) && !unfinished && !(api && hasAttachment(api))) return undefined;
    return { ...more, text, attached: api && { ...attachedTo(api), unfinished } };
  };
  return useKeeping(kept, getDraft, sending);
}

/** Of a composer whose form lays the member's changes over a record, see `useOwnChanges`. */
export interface Composed {
  text: string;
  attached: InitialAttachments;
}

export type ChangesDraft<Fields extends object> = OwnChanges<Fields> & { unfinished?: Unfinished };

interface Editing<Fields extends object> extends Sending {
  api: AttachmentsApi;
  changes: Changing<Fields>;
  /** Of a new record: whether what is chosen beside text and attachments is worth keeping alone. */
  isBegun?: boolean;
  isEdit: boolean;
}

/** An edit keeps this. All that is chosen beside it starts as the site has it. */
const isWritten = (field: PropertyKey) => ['title', 'text', 'attached', 'topic_tags', 'tags'].includes(String(field));

/** For a composer that edits a record: keeps only what the member has changed. */
export function useKeptChanges<Fields extends Composed>(
  kept: DraftSlot<ChangesDraft<Fields>>,
  { api, changes, isBegun, ...sending }: Editing<Fields>,
): () => void {
  const richText = use(RichTextContext);
  const { holdElsewhere, getChanges } = changes;
  const readComposer = () =>
    ({ ...(richText.hasChanged() && { text: richText.get().text }), attached: attachedTo(api) }) as Partial<Fields>;
  useEffect(() => holdElsewhere(readComposer));
  const getDraft = () => {
    const unfinished = unfinishedOf(api);
    const hasContent = sending.isEdit || isBegun || !isBlank(richText.get().text) || hasAttachment(api);
    const changed = hasContent ? getChanges(sending.isEdit ? isWritten : undefined) : undefined;
    return changed || unfinished ? { own: {}, base: {}, ...changed, unfinished } : undefined;
  };
  return useKeeping(kept, getDraft, sending);
}
