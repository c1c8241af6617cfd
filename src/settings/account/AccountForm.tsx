/*
 * Loads one form of account settings from the site, lets the member edit it and sends it back.
 * AccountForm holds the loaded entries and shows a spinner or a retry until they are there; Fields
 * then draws them and submits. useFields joins the site's values with the member's changes, which
 * also feed the draft. A successful save hands the new entries up to AccountForm, from where they
 * flow down again as the new starting values.
 */
import { use, useEffect, useMemo, useRef, useState } from 'react';
import { Keyboard, View, type TextInputProps } from 'react-native';
import { useDispatch } from 'react-redux';
import type { AccountSettingsField } from '@/api/records';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useEditedRecord, useOwnChanges } from '@/content/composer/useEditedRecord';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { useTranslation, type TextKey } from '@/i18n';
import { shortContent } from '@/lib/text';
import type { ScreenInputs } from '@/navigation';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { follow, type Dispatch, type Thunk } from '@/store/effects';
import { useAllValues, useForm, type FormValues } from '@/ui/formFields';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { ToastContext } from '@/ui/toasts';
import { FormCard, Hint, SubmitButton } from '../components/formParts';
import { ScrollingPage } from '../components/SettingsPage';
import { AccountField } from './AccountField';
import { fieldsToSave, hasChanged, isButton, startValueOf } from './fields';
import type { AccountFormStem } from './formEpics';

/**
 * The stem picks the Redux actions and texts the translations, so both must belong to the same
 * form.
 */
interface Rules {
  stem: AccountFormStem;
  texts: 'loginInfo' | 'privacySettings' | 'groupInviteSetting' | 'exportData';
  successText: TextKey;
  /** What is wrong, by the names of the fields. */
  check?: (values: FormValues) => Record<string, string>;
  /** By the names of the text fields. */
  inputProps?: Record<string, TextInputProps>;
}

interface FieldsProps extends Rules {
  entries: AccountSettingsField[];
  onSaved: (entries: AccountSettingsField[]) => void;
}

/**
 * Keyed by name, so of two fields with the same name the later one counts.
 */
const startValuesOf = (fields: AccountSettingsField[]): FormValues =>
  Object.fromEntries(fields.map((field) => [field.name, startValueOf(field)]));

/** What is filled in. What the member hasn't changed follows the site. */
const useFields = (fields: AccountSettingsField[]) => {
  // Passwords are left out here, so they are not among the changes that go into the draft.
  const present = useMemo(() => startValuesOf(fields.filter(({ type }) => type !== 'password')), [fields]);
  const { fields: shown, holdElsewhere, getChanges } = useOwnChanges(present);
  // The starting values of all fields come first, passwords included, and the member's kept
  // changes go over them.
  const control = useForm({ ...startValuesOf(fields), ...shown });
  const values = useAllValues(control);
  // Registered names also give the keyboard its way from field to field.
  useState(() => fields.forEach(({ name }) => control.register(name)));

  // Holds the values shown at the last run of the effect, to tell which of them have changed
  // since.
  const last = useRef(shown);
  useEffect(() => {
    // The form holds the current values, so they are read from it when asked for. Running after
    // every render keeps the names in step with the entries.
    holdElsewhere(() => Object.fromEntries(Object.keys(present).map((name) => [name, control.getValue(name)])));
    // Only values that changed since the last run are written. If the site's nickname goes from
    // "a" to "b", the form gets "b", while text being typed into other fields stays.
    for (const [name, value] of Object.entries(shown)) if (value !== last.current[name]) control.setValue(name, value);
    last.current = shown;
  });
  return { control, values, changes: getChanges() };
};

const Fields = ({ stem, texts, successText, check, inputProps, entries, onSaved }: FieldsProps) => {
  const { t } = useTranslation();
  const { showToast } = use(ToastContext);
  // Fields that carry a value or are sent: headings drop out, but buttons stay. Of a heading, an
  // email and a button, this keeps the last two, and shown keeps the first two.
  const fields = useMemo(() => entries.filter(({ name, headline }) => name && !headline), [entries]);
  const shown = entries.filter((entry) => (entry.name || entry.headline) && !isButton(entry));
  const { control, values, changes } = useFields(fields);
  // A form with a button, or with nothing to show, can be sent as it is. Any other needs at least
  // one changed value.
  const canSave = shown.length === 0 || fields.some((field) => isButton(field) || hasChanged(field, values));

  const [error, setError] = useState<string>();
  const { send, isSending, getPending } = useFormRequest(
    [ActionTypes[`${stem}_UPDATE_SUCCESS`]],
    [ActionTypes[`${stem}_UPDATE_FAILURE`]],
    ({ response: { data, notices } }) => {
      // Until a new address is confirmed, the answer has the old one, and only the site's own words say why.
      const isUnconfirmed = fields.some(
        (field) =>
          field.type === 'email' &&
          hasChanged(field, values) &&
          data?.some(({ name, value }) => name === field.name && value === field.value),
      );
      // Empty notices fall through to the usual success text, so the toast is never blank.
      showToast((isUnconfirmed && shortContent(notices ?? '')) || t(successText));
      if (data) onSaved(data);
      // A reply without data leaves the other fields as typed and resets only the passwords.
      const answered = data ?? fields.filter(({ type }) => type === 'password');
      // Needed besides onSaved, because useFields doesn't follow passwords and would leave the
      // typed ones standing.
      for (const field of answered) control.setValue(field.name, startValueOf(field));
    },
    { showRefusal: setError },
  );
  // Without a place nothing is kept. Whoever comes back while the site still saves sees the new values once it has.
  useFormDraft(useDraft<object>(), changes, { getPending, isEdit: true });

  const submit = () => {
    // The check sees exactly what would be sent, so an unchanged tick or choice is absent from it,
    // and an email is already trimmed.
    const given = fieldsToSave(fields, values);
    const problems = check?.(given) ?? {};
    // Set even when there are no problems, which clears the messages of the last attempt.
    control.setErrors(problems);
    if (Object.keys(problems).length > 0) return;
    Keyboard.dismiss();
    // The refusal of an earlier attempt must not stand beside a new one that is under way.
    setError(undefined);
    send(makeAction(ActionTypes[`${stem}_UPDATE_REQUEST`], { params: { fields: given } }));
  };
  return (
    <>
      {shown.length > 0 && (
        // The site's answer replaces the form, and with it whatever would be changed meanwhile.
        <View pointerEvents={isSending ? 'none' : 'auto'}>
          <FormCard>
            {shown.map((field, at) => (
              <AccountField key={at} field={field} control={control} inputProps={inputProps?.[field.name]} />
            ))}
          </FormCard>
        </View>
      )}
      <SubmitButton
        label={t(`${texts}:buttonLabel`)}
        isSending={isSending}
        error={error}
        disabled={!canSave}
        onPress={submit}
      />
    </>
  );
};

const loadForm =
  (stem: AccountFormStem): Thunk<Promise<AccountSettingsField[] | undefined>> =>
  async (dispatch) => {
    // The result is the response of the success action, or undefined if following the request
    // brought none.
    const request = makeAction(ActionTypes[`${stem}_FETCH_REQUEST`]);
    return (await follow(() => dispatch(request), ActionTypes[`${stem}_FETCH_SUCCESS`]))?.response;
  };

/** A screen with one of the site's forms of account settings, as the site has it now. */
export const AccountForm = ({ navigation, route, ...rules }: Rules & ScreenInputs) => {
  const { t } = useTranslation();
  const dispatch = useDispatch<Dispatch>();
  // The record is set by loading and again by saving, so after a save the form goes on from the
  // site's answer without another load.
  const { record, setRecord, hasFailed, retry } = useEditedRecord(() => dispatch(loadForm(rules.stem)));
  return (
    <ScrollingPage {...{ navigation, route }} title={`${rules.texts}:title`}>
      <Hint>{t(`${rules.texts}:message`)}</Hint>
      {hasFailed && <FailedView onRetry={retry} />}
      {!hasFailed && !record && <SpinnerRow />}
      {record && <Fields {...rules} entries={record} onSaved={setRecord} />}
    </ScrollingPage>
  );
};
