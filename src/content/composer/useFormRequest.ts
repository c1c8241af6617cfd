import { useNavigation } from '@react-navigation/native';
import { useDispatch } from 'react-redux';
import { t } from '@/i18n';
import { whenInView, type Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import { isOfType, type Action, type ActionOf } from '@/store/action';
import { useRequest } from '@/store/react/useRequest';

interface Options {
  /** Of the alert that tells of a refusal. */
  errorTitle?: string;
  /** Somebody who has left the form hears of a refusal without it, as by a toast. */
  isToldAnyway?: boolean;
  /** What the form does beside telling of a refusal. */
  onRefusal?: () => void;
}

/**
 * A form's request, whose refusal is told by an alert. An answer that comes while another screen covers the form is acted
 * on when the form is shown again, and a refusal is told to somebody who has left it, too.
 */
export function useFormRequest<Success extends string, Refusal extends string>(
  successes: readonly Success[],
  refusals: readonly Refusal[],
  onSuccess: (answer: ActionOf<Success>) => void,
  { errorTitle, isToldAnyway, onRefusal }: Options = {},
) {
  const dispatch = useDispatch();
  const navigation = useNavigation<Navigation>();
  const { send, isSending } = useRequest(successes, refusals, {
    onSuccess: (success) => whenInView(navigation, () => onSuccess(success)),
    onRefusal: (refusal) =>
      whenInView(navigation, () => {
        onRefusal?.();
        return errorTitle ? alert(errorTitle, messageOf(refusal)) : alert(messageOf(refusal));
      }),
    onLate: (answer) => {
      if (!isToldAnyway && isOfType(answer, ...refusals)) alert(t('common:errorAlertTitle'), messageOf(answer));
    },
  });
  return { send: (request: Action) => send(() => dispatch(request)), isSending };
}

function messageOf(refusal: Action) {
  const { error, errorMessage }: Action & { error?: string; errorMessage?: string } = refusal;
  return error ?? errorMessage ?? '';
}
