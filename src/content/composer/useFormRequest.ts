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
  /** A toast tells of a refusal: the store's slice has a row in `toastRows`. */
  hasToast?: boolean;
  /** What the form does beside telling of a refusal. */
  onRefusal?: () => void;
}

/**
 * A form's request. A refusal is told once and at once, also to somebody who has left the form or opened something over
 * it. A success that comes while the form is covered is acted on when it is shown again.
 */
export function useFormRequest<Success extends string, Refusal extends string>(
  successes: readonly Success[],
  refusals: readonly Refusal[],
  onSuccess: (answer: ActionOf<Success>) => void,
  { errorTitle, hasToast, onRefusal }: Options = {},
) {
  const dispatch = useDispatch();
  const navigation = useNavigation<Navigation>();
  const tell = (refusal: Action) => {
    if (hasToast) return;
    const message = messageOf(refusal);
    if (errorTitle) alert(errorTitle, message);
    else alert(message);
  };
  const { send, success, ...request } = useRequest(successes, refusals, {
    onSuccess: (answer) => whenInView(navigation, () => onSuccess(answer)),
    onRefusal: (refusal) => {
      onRefusal?.();
      tell(refusal);
    },
    onLate: (answer) => {
      if (isOfType(answer, ...refusals)) tell(answer);
    },
  });
  return { ...request, send: (start: Action) => send(() => dispatch(start)), isSent: Boolean(success) };
}

function messageOf(refusal: Action) {
  const { error, errorMessage }: Action & { error?: string; errorMessage?: string } = refusal;
  return error || errorMessage || t('common:failDefaultMessage');
}
