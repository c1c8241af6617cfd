/*
 * Shows who is typing in a thread, and the children while nobody is. `useTypists` takes the
 * signals from the store, drops those that are too old, and hides the rest with a timer, since
 * time passing changes nothing in the store.
 */
import { useEffect, useState, type ReactNode } from 'react';
import { Text, View, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import { defaultLayoutAnimation } from '@/ui/device/layoutAnimation';
import { useSpoken } from '@/ui/react/useSpoken';
import { getTypingListByThreadId } from './selectors';

/** How long a typing signal counts, in milliseconds. */
export const TYPING_INDICATOR_VISIBILITY_THRESHOLD = 7000;

type Typists = ReturnType<typeof getTypingListByThreadId>;

/**
 * A signal without a time counts as sent at 0 and so is stale. One from 10000 still counts at
 * 17000 but not at 17001.
 */
const freshOf = (all: Typists) =>
  all.filter(({ dateTimeMs = 0 }) => Date.now() - dateTimeMs <= TYPING_INDICATOR_VISIBILITY_THRESHOLD);

function useTypists(threadId: Id) {
  const all = useAppSelector((state) => getTypingListByThreadId(state, threadId));
  const [seen, setSeen] = useState(() => ({ all, shown: freshOf(all) }));
  // Setting state during render makes React render again at once with the new list. The comparison
  // is by reference, so the selector must return the same list while nothing has changed, or this
  // would loop.
  if (seen.all !== all) setSeen({ all, shown: freshOf(all) });

  // A new list restarts the full seven seconds for everyone shown.
  useEffect(() => {
    if (seen.shown.length === 0) return undefined;
    defaultLayoutAnimation();
    const timer = setTimeout(() => {
      defaultLayoutAnimation();
      // `all` stays as it is, so the check during render doesn't fill the list again.
      setSeen({ ...seen, shown: [] });
    }, TYPING_INDICATOR_VISIBILITY_THRESHOLD);
    return () => clearTimeout(timer);
  }, [seen]);
  return seen.shown;
}

interface Props {
  threadId: Id;
  /** Shown while nobody is typing. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
  labelStyle?: StyleProp<TextStyle>;
  hideTypingIndicator?: boolean;
}

export function TypingIndicator({ threadId, children, style, labelStyle, hideTypingIndicator }: Props) {
  const { t } = useTranslation();
  const typists = useTypists(threadId);
  const isShown = typists.length > 0 && !hideTypingIndicator;
  // Built even when nobody is typing, but used only if `isShown`.
  const text =
    typists.length > 1
      ? t('messages:membersTyping', { count: typists.length })
      : t('messages:memberTyping', { name: titleTrim(typists[0]?.username) });
  // Among all conversations, where it takes the place of other words, it would interrupt.
  useSpoken(isShown && !children ? text : undefined);
  if (!isShown) return children;
  return (
    <View style={style}>
      <Text numberOfLines={1} aria-live="polite" style={labelStyle}>
        {text}
      </Text>
    </View>
  );
}
