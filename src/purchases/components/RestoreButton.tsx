/*
 * Sends a restore request and tells the person how it ended. The button spins while `useRequest`
 * waits for one of the two sync actions, and the answer then goes through `tell`.
 */
import { useDispatch } from 'react-redux';
import { isOneself } from '@/auth/viewAs/oneself';
import { useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { getErrorMessage } from '@/store/effects/errors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useRequest } from '@/store/react/useRequest';
import { AppButton } from '@/ui/buttons';
import { restorePurchases } from '../actions';
import { isOfOtherAccount } from '../order';

/** Brings back what was bought on another phone. The sync of every start stays silent: only this one tells its end. */
export function RestoreButton({ onRestored }: { onRestored: () => unknown }) {
  const dispatch = useDispatch();
  const { t } = useTranslation();
  // Sorts the answer three ways: a failure, a sync that brought something, and any other answer,
  // which is told as "nothing to restore".
  const tell = (answer: Action) => {
    if (isOfType(answer, ActionTypes.IAP_SYNC_FAILED)) {
      const { error } = answer;
      // Only the error about another account is shown in its own words. The rest get a general
      // text.
      const reason = isOfOtherAccount(error) ? getErrorMessage(error) : t('toasts:syncErrorMessage');
      alert(t('inAppPurchases:generalErrorTitle'), reason);
    } else if (isOfType(answer, ActionTypes.IAP_SYNCED) && answer.message === 'syncSuccess')
      alert(t('toasts:syncSuccess'));
    else alert(t('toasts:syncNothingTitle'), t('toasts:syncNothingMessage'));
  };
  const tellAndShow = (answer: Action) => {
    tell(answer);
    // Also after "nothing": the sync of the start may have told the site already.
    onRestored();
  };
  // Refusals refresh the page just as successes do. A late answer is only told, without calling
  // `onRestored`.
  const { send, isSending } = useRequest([ActionTypes.IAP_SYNCED], [ActionTypes.IAP_SYNC_FAILED], {
    onSuccess: tellAndShow,
    onRefusal: tellAndShow,
    onLate: tell,
  });
  const isSelf = useAppSelector(isOneself);
  // While somebody else's account is being viewed no request leaves, and a message says why.
  const restore = () => {
    if (isSelf) send(() => dispatch(restorePurchases()));
    else alert(t('inAppPurchases:generalErrorTitle'), t('inAppPurchases:viewingAs'));
  };
  return <AppButton isSecondary label={t('inAppPurchases:restorePurchases')} loading={isSending} onPress={restore} />;
}
