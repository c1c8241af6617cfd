import { use, useEffect, useEffectEvent, useLayoutEffect, useState, useSyncExternalStore } from 'react';
import { Keyboard, View, type TextInputProps } from 'react-native';
import type { AccountSettingsField } from '@/api/records';
import { useTranslation, type TextKey } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { useForm, type FormValues } from '@/ui/formFields';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { usePrevious } from '@/ui/react/usePrevious';
import { ToastContext } from '@/ui/toasts';
import type { AccountFormState } from '../accountForm';
import { FormCard, Hint, SubmitButton } from '../components/formParts';
import { ScrollingPage } from '../components/SettingsPage';
import { useOwnRequest } from '../useOwnRequest';
import { AccountField } from './AccountField';
import { fieldsToSave, hasChanged, isButton, startValueOf } from './fields';

interface Rules {
  /** What is wrong, by the names of the fields. */
  check?: (values: FormValues) => Record<string, string>;
  /** By the names of the text fields. */
  inputProps?: Record<string, TextInputProps>;
}

interface FieldsProps extends Rules {
  entries: AccountSettingsField[];
  buttonLabel: string;
  isSending: boolean;
  error: string | null;
  onSave: (fields: FormValues) => void;
}

const Fields = ({ entries, check, inputProps, buttonLabel, onSave, ...status }: FieldsProps) => {
  const fields = entries.filter(({ name, headline }) => name && !headline);
  const shown = entries.filter((entry) => (entry.name || entry.headline) && !isButton(entry));
  const control = useForm(Object.fromEntries(fields.map((field) => [field.name, startValueOf(field)])));
  const valuesNow = () => Object.fromEntries(fields.map(({ name }) => [name, control.getValue(name)]));
  // Registered names also give the keyboard its way from field to field.
  useState(() => fields.forEach(({ name }) => control.register(name)));
  const canSave = useSyncExternalStore(
    control.subscribe,
    () => shown.length === 0 || fields.some((field) => isButton(field) || hasChanged(field, valuesNow())),
  );

  const submit = () => {
    const values = fieldsToSave(fields, valuesNow());
    const problems = check?.(values) ?? {};
    control.setErrors(problems);
    if (Object.keys(problems).length > 0) return;
    Keyboard.dismiss();
    onSave(values);
  };
  return (
    <>
      {shown.length > 0 && (
        // The site's answer replaces the form, and with it whatever would be changed meanwhile.
        <View pointerEvents={status.isSending ? 'none' : 'auto'}>
          <FormCard>
            {shown.map((field, at) => (
              <AccountField key={at} field={field} control={control} inputProps={inputProps?.[field.name]} />
            ))}
          </FormCard>
        </View>
      )}
      <SubmitButton {...status} label={buttonLabel} disabled={!canSave} onPress={submit} />
    </>
  );
};

interface Props extends ScreenInputs, Rules {
  texts: 'loginInfo' | 'privacySettings' | 'groupInviteSetting' | 'exportData';
  successText: TextKey;
  state: Omit<AccountFormState, 'updateSuccessMessage'>;
  load: () => unknown;
  save: (params: { fields: FormValues }) => unknown;
}

/** A screen with one of the site's forms of account settings. */
export const AccountForm = ({ navigation, route, texts, successText, state, load, save, ...rules }: Props) => {
  const { t } = useTranslation();
  const { showToast } = use(ToastContext);
  const { data, loading, error, updateInProgress, updateError } = state;
  const loadNow = useEffectEvent(load);
  // Before the first paint, so that the form of the last visit doesn't flash.
  useLayoutEffect(() => void loadNow(), []);
  // The store forgets the form when the site's features change.
  const hasForm = data !== null;
  const hadForm = usePrevious(hasForm);
  useEffect(() => {
    if (hadForm && !hasForm) loadNow();
  }, [hadForm, hasForm]);

  const [timesSaved, setTimesSaved] = useState(0);
  const saving = useOwnRequest(updateInProgress, () => {
    if (updateError || !data) return;
    showToast(t(successText));
    setTimesSaved(timesSaved + 1);
  });

  return (
    <ScrollingPage {...{ navigation, route }} title={`${texts}:title`}>
      <Hint>{t(`${texts}:message`)}</Hint>
      {loading && <SpinnerRow />}
      {!loading && !data && error !== null && <FailedView onRetry={() => load()} />}
      {!loading && data && (
        <Fields
          {...rules}
          key={timesSaved}
          entries={data}
          buttonLabel={t(`${texts}:buttonLabel`)}
          isSending={saving.isSending}
          error={saving.hasTried ? updateError : null}
          onSave={(fields) => {
            save({ fields });
            saving.started();
          }}
        />
      )}
    </ScrollingPage>
  );
};
