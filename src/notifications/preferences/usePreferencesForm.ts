import { useCallback, useContext, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useTranslation } from '@/i18n';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { ToastContext } from '@/ui/toasts';
import { preferenceActions, type Choices } from './actions';
import { withChoices } from './sections';

/** The site's form, and the changes that it hasn't accepted yet. */
export const usePreferencesForm = (isLegacy: boolean) => {
  const { t } = useTranslation();
  const { showToast } = useContext(ToastContext);
  const { requestNotificationPreferences: load, updateNotificationPreferences } = useActions(preferenceActions);
  const { data, loading, error, updateInProgress, updateError } = useAppSelector(
    (state) => state.accountSettings.notificationPreferences,
  );
  useEffect(() => void load(), [load]);

  const [pending, setPending] = useState<Choices>({});
  const [sent, setSent] = useState<Choices>();
  if (sent && !updateInProgress) {
    setSent(undefined);
    // What was changed while the site answered is still to be saved.
    if (!updateError)
      setPending(Object.fromEntries(Object.entries(pending).filter(([name, value]) => sent[name] !== value)));
  }

  const isAwaited = useRef(false);
  const tellOutcome = useEffectEvent(() => {
    if (updateError) showToast(updateError);
    else if (isLegacy) showToast(t('privacySettings:successTitle'));
  });
  useEffect(() => {
    if (isAwaited.current && !updateInProgress) tellOutcome();
    isAwaited.current = updateInProgress;
  }, [updateInProgress]);

  const submit = useCallback(() => {
    if (Object.keys(pending).length === 0) return;
    updateNotificationPreferences({ fields: pending });
    setSent(pending);
  }, [pending, updateNotificationPreferences]);

  return {
    entries: data && sent ? withChoices(data, sent) : data,
    pending,
    loading,
    hasFailed: !data && !loading && Boolean(error),
    isSaving: updateInProgress,
    load,
    choose: (name: string, isOn: boolean) => setPending((last) => ({ ...last, [name]: isOn ? 'yes' : 'no' })),
    submit,
  };
};

export type PreferencesForm = ReturnType<typeof usePreferencesForm>;
