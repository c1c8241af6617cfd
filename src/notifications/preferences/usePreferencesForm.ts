import { use, useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from '@/i18n';
import { onAppStateChange } from '@/platform/appState';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useRequest } from '@/store/react/useRequest';
import { ToastContext } from '@/ui/toasts';
import { preferenceActions, type Choices } from './actions';
import { withChoices } from './sections';

/** The site's form, and the changes that it hasn't accepted yet. */
export const usePreferencesForm = (isLegacy: boolean) => {
  const { t } = useTranslation();
  const { showToast } = use(ToastContext);
  const { requestNotificationPreferences: load, updateNotificationPreferences } = useActions(preferenceActions);
  const { data, loading, error } = useAppSelector((state) => state.accountSettings.notificationPreferences);
  useEffect(() => void load(), [load]);

  const [pending, setPending] = useState<Choices>({});
  const [sent, setSent] = useState<Choices>({});
  const tellFailure = (answer: Action) => {
    if (isOfType(answer, ActionTypes.NOTIFICATION_PREFERENCES_UPDATE_FAILURE)) showToast(answer.errorMessage);
  };
  const { send, isSending } = useRequest(
    [ActionTypes.NOTIFICATION_PREFERENCES_UPDATE_SUCCESS],
    [ActionTypes.NOTIFICATION_PREFERENCES_UPDATE_FAILURE],
    {
      onSuccess: () => {
        // What was changed while the site answered is still to be saved.
        setPending(Object.fromEntries(Object.entries(pending).filter(([name, value]) => sent[name] !== value)));
        if (isLegacy) showToast(t('privacySettings:successTitle'));
      },
      onRefusal: tellFailure,
      onLate: tellFailure,
      takesOver: true,
    },
  );

  const submit = () => {
    if (Object.keys(pending).length === 0) return;
    send(() => updateNotificationPreferences({ fields: pending }));
    setSent(pending);
  };
  // The header holds it among the route's parameters, which change with it.
  const latest = useRef(submit);
  useEffect(() => void (latest.current = submit));

  // The phone may end the app before the sheet is closed. What was refused isn't sent again unasked.
  const saveSheet = useEffectEvent(() => !isLegacy && pending !== sent && submit());
  useEffect(() => onAppStateChange((state) => state === 'background' && saveSheet()), []);

  return {
    entries: data && isSending ? withChoices(data, sent) : data,
    pending,
    loading,
    hasFailed: !data && !loading && Boolean(error),
    isSaving: isSending,
    load,
    choose: (name: string, isOn: boolean) => setPending((last) => ({ ...last, [name]: isOn ? 'yes' : 'no' })),
    submit: useCallback(() => latest.current(), []),
  };
};

export type PreferencesForm = ReturnType<typeof usePreferencesForm>;
