/*
 * Follows a mention from the first "@" to the chosen member. `useTypedMention` listens to the
 * shared text, lets a `WordTracker` find the edited word and keeps it as state if it looks like a
 * mention. `useMentionSearch` turns that word into a request for members. `pick` then replaces the
 * word, through the tracker in plain text and through the editor in rich text.
 */
import { useContext, useEffect, useRef, useState } from 'react';
import { getApi } from '@/api';
import type { MentionedMember } from '@/api/records';
import { encodeEnt } from '@/lib/htmlCharacters';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { addMention } from '../composer/text';
import type { EditorHandle } from '../editor/connection';
import { RichTextContext } from '../editor/context';
import { editorIn, type InputRef } from '../editor/inputRef';
import { WordTracker } from './WordTracker';

export interface MentionSettings {
  textInputRef?: InputRef;
  /** The group that is written into. Unless it is public, only its members are offered. */
  groupInfo?: { id: Id; status?: string } | null;
  plainText?: boolean;
}

const looksLikeMention = (word: string) => /^@(\p{L}|$)/u.test(word);

/** The cursor may stand inside the typed word, and a mention replaces what stands before the cursor. */
async function moveBehind(editor: EditorHandle, word: string) {
  if (!editor.isFocused()) editor.focus();
  const cursor = (await editor.getSelection())?.index ?? 0;
  const from = Math.max(0, cursor - word.length);
  const runs = await editor.getContents(from, 2 * word.length);
  // An insert that isn't text counts as one character, so that an index in `near` can be added to
  // `from`.
  const near = runs.map(({ insert }) => (typeof insert === 'string' ? insert : ' ')).join('');
  const start = near.indexOf(word);
  if (start >= 0) editor.setSelection(from + start + word.length, 0);
  return start >= 0;
}

/** The mention that is being typed, and what puts a member in its place. */
export function useTypedMention({ textInputRef, plainText }: MentionSettings) {
  const shared = useContext(RichTextContext);
  const tracker = useRef<WordTracker>(undefined);
  const lastPicked = useRef<string>(undefined);
  const [word, setWord] = useState<string>();

  useEffect(() => {
    let seen = shared.get().text;
    tracker.current ??= new WordTracker({ text: encodeEnt(seen), plainText });
    return shared.subscribe(() => {
      // Notices that leave the text as it was must not reach the tracker, which would look for a
      // change in them.
      if (shared.get().text === seen) return;
      seen = shared.get().text;
      const { change } = tracker.current!.onTextChange(encodeEnt(seen));
      // A picked mention comes back as a change of the text and would open the list again. It is
      // forgotten at the next other mention, after which the same name can be typed anew.
      const isMention = change !== lastPicked.current && looksLikeMention(change);
      if (isMention) lastPicked.current = undefined;
      setWord(isMention ? change : undefined);
    });
  }, [shared, plainText]);

  async function pick({ display_id }: MentionedMember) {
    const mention = `@${display_id}`;
    // This has to come before the text is set, as the subscriber compares with it.
    lastPicked.current = mention;
    setWord(undefined);
    if (plainText) {
      shared.setText(tracker.current!.replaceWord(mention));
      return textInputRef?.current?.focus?.();
    }
    const editor = editorIn(textInputRef);
    // `word` is still the one from the render that was pressed, although the state has just been
    // cleared.
    if (!word || !editor) return;
    const isAtCursor = await moveBehind(editor, word);
    await addMention(textInputRef, display_id, isAtCursor ? word.length : 0);
  }
  return { word, pick };
}

const nobody: MentionedMember[] = [];

/** The members that match a typed mention. The last ones stay until the next arrive; a failure closes the list. */
export function useMentionSearch(word: string | undefined, groupInfo: MentionSettings['groupInfo']) {
  const config = useAppSelector((state) => state.config);
  // `null` searches without a group: there is none, or it is public.
  const group_id = groupInfo && groupInfo.status !== 'public' ? groupInfo.id : null;
  const [answer, setAnswer] = useState<{ word: string; members: MentionedMember[]; isFailed?: boolean }>();
  // Clearing during render keeps a new mention from starting with the last one's members. The
  // check for `answer` stops it from repeating.
  if (!word && answer) setAnswer(undefined);

  useEffect(() => {
    if (!word) return undefined;
    // After cleanup neither an answer nor a rejection may set state, or an old word's result would
    // replace the newer one's.
    let isWanted = true;
    const request = getApi(config).fetchMentions({ term: word.slice(1), group_id });
    request.promise.then(
      (members) => isWanted && setAnswer({ word, members }),
      () => isWanted && setAnswer({ word, members: nobody, isFailed: true }),
    );
    return () => {
      isWanted = false;
      request.cancel();
    };
  }, [word, group_id, config]);

  const isAnswered = answer?.word === word;
  const open = Boolean(word) && !(isAnswered && answer?.isFailed);
  return { open, loading: open && !isAnswered, members: answer?.members ?? nobody };
}
