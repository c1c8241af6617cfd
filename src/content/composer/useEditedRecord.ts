import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { t } from '@/i18n';
import { shortContent } from '@/lib/text';
import { alert } from '@/platform/alert';
import { onAppStateChange } from '@/platform/appState';
import { lateSaves } from './drafts';
import { wordsIn } from './text';

/**
 * What is edited, as the site has it: others may have changed it since it was last loaded. It is asked for when the form
 * opens, and again when the app comes back to it or the site has saved an edit whose form was left before. `load`
 * resolves to nothing if the record doesn't come.
 */
export function useEditedRecord<Item>(load: () => Promise<Item | undefined> | undefined) {
  const [record, setRecord] = useState<Item>();
  const [hasFailed, setFailed] = useState(false);
  const [attempt, setAttempt] = useState(0);
  const ask = useEffectEvent(async () => load());
  useEffect(() => {
    let isLatest = true;
    void ask().then((loaded) => {
      if (!isLatest) return;
      if (loaded) setRecord(loaded);
      setFailed(!loaded);
    });
    return () => void (isLatest = false);
  }, [attempt]);
  const askAgain = () => setAttempt((last) => last + 1);
  useEffect(() => onAppStateChange((state) => state === 'active' && askAgain()), []);
  useEffect(() => lateSaves.add(askAgain), []);
  const retry = () => {
    setFailed(false);
    askAgain();
  };
  return {
    record,
    /** For the answer to a save, where the form stays open. */
    setRecord,
    // Without a network the form goes on with what it has.
    hasFailed: hasFailed && !record,
    retry,
  };
}

/** What a member has changed in a record, and what the site had in those fields then. It can be kept as a draft. */
export interface OwnChanges<Fields> {
  own: Partial<Fields>;
  base: Partial<Fields>;
  /** What was on its way to the site when the form was left, unless it was refused. */
  sent?: Partial<Fields>;
}

/** The site may sign the addresses of the same files anew with each answer. */
const withoutAddress = (key: string, value: unknown) =>
  ['upload', 'upload_thumb', 'uri'].includes(key) ? undefined : value;
const isSame = (one: unknown, other: unknown) =>
  JSON.stringify(one, withoutAddress) === JSON.stringify(other, withoutAddress);
const readsSame = (one: unknown, other: unknown) =>
  typeof one === 'string' && typeof other === 'string' ? wordsIn(one) === wordsIn(other) : isSame(one, other);
const inSmall = (value: unknown) => (typeof value === 'string' ? value.toLowerCase() : value);
const pick = <Fields extends object>(fields: Fields, wanted: (key: keyof Fields) => boolean) =>
  Object.fromEntries(Object.entries(fields).filter(([key]) => wanted(key as keyof Fields))) as Partial<Fields>;

/**
 * A form's fields: as the site has them, with the member's own changes laid over. Fields that the member hasn't touched
 * follow the site. Where both have changed one, the member is asked which to take.
 */
export function useOwnChanges<Fields extends object>(present: Fields, left?: OwnChanges<Fields>) {
  const [{ base, own }, setAll] = useState({ base: { ...present, ...left?.base }, own: left?.own ?? {} });
  const readElsewhere = useRef<() => Partial<Fields>>(() => ({}));
  const sentHere = useRef<Pick<OwnChanges<Fields>, 'base' | 'sent'>>(undefined);
  /** What was sent from here, or from the form as it was open before, and what the site had then. */
  const findSent = (matches: (sent: Partial<Fields>, before: Partial<Fields>) => boolean) =>
    [sentHere.current, left].some((last) => last?.sent && matches(last.sent, last.base));
  /** The site is about to have another value, and back to the present one is a change as well. */
  const isLeaving = (key: keyof Fields) =>
    findSent((sent, before) => key in sent && isSame(before[key], base[key]) && !isSame(sent[key], base[key]));

  const changedNow = () => {
    const all: Partial<Fields> = { ...own, ...readElsewhere.current() };
    return pick(all, (key) => !isSame(all[key], base[key]) || isLeaving(key));
  };

  const follow = useEffectEvent(() => {
    const isNew = (key: keyof Fields) => !isSame(present[key], base[key]);
    const news = pick(present, isNew);
    if (!Object.keys(news).length) return;
    const changed = changedNow();
    // What was sent and comes back otherwise is what the site made of it.
    const isTaken = (key: keyof Fields) =>
      isNew(key) && findSent((sent) => key in sent && isSame(changed[key], sent[key]));
    const mine = pick(changed, (key) => !isTaken(key));
    setAll({ base: present, own: { ...pick(own, (key) => key in mine), ...pick(mine, isNew) } });
    // Whoever has written on since then isn't asked about their own text. The site writes addresses in small letters.
    const isOwn = (key: keyof Fields) =>
      readsSame(mine[key], present[key]) ||
      findSent((sent) => key in sent && readsSame(inSmall(sent[key]), inSmall(present[key])));
    const both = pick(mine, (key) => isNew(key) && !isOwn(key));
    if (!Object.keys(both).length) return;
    const text = Object.keys(both)
      .map((key) => present[key as keyof Fields])
      .find((value) => typeof value === 'string');
    const message = [t('editor:changed'), text && t('editor:changedTo', { text: shortContent(text) })];
    alert(t('editor:changedTitle'), message.filter(Boolean).join('\n\n'), [
      { text: t('editor:takeMine'), style: 'cancel' },
      {
        text: t('editor:takeTheirs'),
        onPress: () => setAll((all) => ({ ...all, own: pick(all.own, (key) => !(key in both)) })),
      },
    ]);
  });
  // oxlint-disable-next-line react/set-state-in-effect -- what an editor holds can't be read while the form is drawn
  useEffect(() => follow(), [present]);

  return {
    fields: { ...base, ...own } as Fields,
    change: useCallback(
      (changed: Partial<Fields>) => setAll((all) => ({ ...all, own: { ...all.own, ...changed } })),
      [],
    ),
    /** Where the form stays open after a save. Without fields: the site has refused them. */
    markSent: (sent?: Partial<Fields>) => void (sentHere.current = { sent, base }),
    /** What the site has taken is no change any more, also where it made the same of it as before. */
    markSaved: (now = present) => {
      const sent: Partial<Fields> = sentHere.current?.sent ?? {};
      sentHere.current = { sent, base: {} };
      setAll(({ own: mine }: { own: Partial<Fields> }) => ({
        base: now,
        own: pick(mine, (key) => !(key in sent) || !isSame(mine[key], sent[key])),
      }));
    },
    /** Nothing if all is as the site has it. A draft may hold only some of the fields. */
    getChanges: (isWanted: (key: keyof Fields) => boolean = () => true): OwnChanges<Fields> | undefined => {
      const mine = pick(changedNow(), isWanted);
      return Object.keys(mine).length ? { own: mine, base: pick(base, (key) => key in mine) } : undefined;
    },
    /** For what the form holds elsewhere, as an editor does its text. `read` gives the fields that have changed there. */
    holdElsewhere: (read: () => Partial<Fields>) => void (readElsewhere.current = read),
  };
}

export type Changing<Fields extends object> = ReturnType<typeof useOwnChanges<Fields>>;
