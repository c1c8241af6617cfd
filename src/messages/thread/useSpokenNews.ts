import { useEffect, useEffectEvent, useRef } from 'react';
import { useStore } from 'react-redux';
import { useTranslation } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { plainTitle } from '@/lib/text';
import { getNavigationService } from '@/navigation';
import { announce } from '@/platform/screenReader';
import type { RootState } from '@/store/state';
import type { ListedMessage } from '../types';
import type { ThreadMessageViewModel } from '../viewModels';
import { isSeen } from './onScreen';

/** A message that came live has its hash alone until the site has saved it, and a reloaded one only its id. */
const keysOf = ({ hash, id }: ListedMessage) => (hash ? [String(hash), String(id)] : [String(id)]);

/** Has a screen reader say that a message wasn't delivered: when that happens, not whenever its row scrolls into view. */
function useSpokenFailures(threadId: Id, entries: readonly ListedMessage[]) {
  const { t } = useTranslation();
  const store = useStore<RootState>();
  const speak = useEffectEvent(() => {
    if (isSeen(store.getState(), threadId, getNavigationService())) announce(t('messages:notDelivered'));
  });
  const known = useRef<Set<string>>(undefined);
  useEffect(() => {
    const before = known.current;
    known.current = new Set(entries.filter(({ ajaxFailed }) => ajaxFailed).map(({ id }) => String(id)));
    if (before && [...known.current].some((id) => !before.has(id))) speak();
  }, [entries]);
}

/** Has a screen reader say what happens in the open conversation, above all what others write. The newest entry comes first. */
export function useSpokenNews(
  threadId: Id,
  entries: readonly ListedMessage[],
  isLoaded: boolean,
  viewModelOf: (message: ListedMessage) => ThreadMessageViewModel,
) {
  useSpokenFailures(threadId, entries);
  const { t } = useTranslation();
  const store = useStore<RootState>();
  const lineOf = (entry: ListedMessage) => {
    const { name, message } = viewModelOf(entry);
    const text = plainTitle(message);
    if (text && !name) return text;
    return text ? t('messages:by', { name }) + text : t('messages:sentMessage', { name });
  };
  const speak = useEffectEvent((news: readonly ListedMessage[]) => {
    const state = store.getState();
    const own = state.user.userObject?.id;
    const others = news.filter((entry) => !isSameId(entry.sender_id, own) && !entry.group_member_action_type);
    if (others.length === 0 || !isSeen(state, threadId, getNavigationService())) return;
    announce(others.map(lineOf).reverse().join('\n'));
  });

  const known = useRef<Set<string>>(undefined);
  useEffect(() => {
    if (!isLoaded) return;
    const before = known.current;
    known.current = new Set(entries.flatMap(keysOf));
    const isNews = (entry: ListedMessage) => before && !keysOf(entry).some((key) => before.has(key));
    // What follows the last known one is an older page. A sender's slow clock may put news between known ones.
    const end = entries.findLastIndex((entry) => !isNews(entry));
    speak(entries.slice(0, Math.max(end, 0)).filter(isNews));
  }, [entries, isLoaded]);
}
