import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { t } from '@/i18n';
import { whenInView, type Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import { isOfType, type Action, type ActionOf } from '@/store/action';
import { follow, followLate } from '@/store/effects';

interface Options {
  /** Of the alert that tells of a refusal. */
  errorTitle?: string;
  /** Somebody who has left the form hears of a refusal without it. */
  isToldAnyway?: boolean;
  /** What the form does beside telling of a refusal. */
  onRefusal?: () => void;
}

/**
 * Follows the request that a form sends, by the types of its success and its refusal. Other forms may have theirs under
 * way. An answer that comes while another screen covers the form is acted on when the form is shown again, and a refusal
 * is told to somebody who has left it, too.
 */
export function useOwnRequest<Success extends string, Refusal extends string>(
  successes: readonly Success[],
  refusals: readonly Refusal[],
  onSuccess: (answer: ActionOf<Success>) => void,
  { errorTitle, isToldAnyway, onRefusal }: Options = {},
) {
  const dispatch = useDispatch();
  const navigation = useNavigation<Navigation>();
  const [isSending, setSending] = useState(false);
  const [answer, setAnswer] = useState<Action>();
  const isOpen = useRef(false);
  useEffect(() => {
    isOpen.current = true;
    return () => void (isOpen.current = false);
  }, []);

  const actOn = useEffectEvent((last: Action) =>
    whenInView(navigation, () => {
      if (isOfType(last, ...successes)) return onSuccess(last);
      onRefusal?.();
      return errorTitle ? alert(errorTitle, messageOf(last)) : alert(messageOf(last));
    }),
  );
  useEffect(() => {
    if (answer) actOn(answer);
  }, [answer]);

  const send = (request: Action) => {
    const outcome = follow<Success | Refusal>(() => dispatch(request), ...successes, ...refusals);
    if (!outcome) return followLate<Success | Refusal>(setAnswer, [...successes, ...refusals]);
    setSending(true);
    void outcome.then((last: Action | undefined) => {
      if (isOpen.current) {
        setSending(false);
        setAnswer(last);
      } else if (last && !isToldAnyway && isOfType(last, ...refusals)) {
        alert(t('common:errorAlertTitle'), messageOf(last));
      }
    });
  };
  return { send, isSending };
}

function messageOf(refusal: Action) {
  const { error, errorMessage }: Action & { error?: string; errorMessage?: string } = refusal;
  return error ?? errorMessage ?? '';
}
