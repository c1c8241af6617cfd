import { NavigationContext } from '@react-navigation/native';
import { use } from 'react';
import { useStore } from 'react-redux';
import { t } from '@/i18n';
import { whenInView } from '@/navigation';
import { alert } from '@/platform/alert';
import { isOfType, type Action, type ActionOf } from '@/store/action';
import { useRequest } from '@/store/react/useRequest';
import type { RootState } from '@/store/state';
import { AsideContext } from '@/ui/modals';

interface Options {
  /** Of the alert that tells of a refusal. */
  errorTitle?: string;
  /** What that alert says in place of the site's reason. */
  errorText?: string;
  /** While the phone is online, a toast tells of a refusal: it has a row in the feature's `toasts.ts`. */
  hasToast?: boolean;
  /** The form shows a refusal itself as long as it is in view. */
  showRefusal?: (message: string) => void;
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
  { errorTitle, errorText, hasToast, showRefusal, onRefusal }: Options = {},
) {
  const store = useStore<RootState>();
  // A sheet may lie over all screens.
  const navigation = use(NavigationContext);
  const isAside = use(AsideContext);
  const tell = (refusal: Action) => {
    const { online } = store.getState().network;
    if (hasToast && online) return;
    const message = online ? (errorText ?? messageOf(refusal)) : t('common:checkInternet');
    if (errorTitle) alert(errorTitle, message);
    else alert(message);
  };
  const { send, success, ...request } = useRequest(successes, refusals, {
    onSuccess: (answer) => (navigation ? whenInView(navigation, () => onSuccess(answer)) : onSuccess(answer)),
    onRefusal: (refusal) => {
      onRefusal?.();
      // A form that was left is still there until its screen has moved out.
      if (showRefusal && !isAside && (navigation?.isFocused() ?? true)) showRefusal(messageOf(refusal));
      else tell(refusal);
    },
    onLate: (answer) => {
      if (isOfType(answer, ...refusals)) tell(answer);
    },
  });
  return {
    ...request,
    /** Takes the request, or what dispatches it. */
    send: (start: Action | (() => unknown)) =>
      send(() => (typeof start === 'function' ? start() : store.dispatch(start))),
    isSent: Boolean(success),
  };
}

function messageOf(refusal: Action) {
  const { error, errorMessage }: Action & { error?: string; errorMessage?: string } = refusal;
  return error || errorMessage || t('common:failDefaultMessage');
}
