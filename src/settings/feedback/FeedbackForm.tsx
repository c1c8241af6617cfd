/*
 * Collects a message, an optional attachment and, in a demo, an email address, and sends them as
 * one feedback action. Text lives in the form control and the attachment in React state, and both
 * start from the kept draft. `submit` remembers what it sent, and the success callback compares
 * this with the current content before it clears the form or goes back.
 */
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import type { LocalFile } from '@/api/types';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { useAllValues, useForm, type FormValues } from '@/ui/formFields';
import { getFieldError } from '@/ui/forms';
import { isMainNavigator } from '@/ui/tabBar';
import { Field, FormCard, SubmitButton } from '../components/formParts';
import { ScrollingPage } from '../components/SettingsPage';
import { Attachment } from './Attachment';
import { feedbackActions, type Feedback } from './sendAppFeedback';

const kinds = {
  feedback: { title: 'sendFeedback:title', texts: 'appFeedback' },
  bug: { title: 'reportBug:title', texts: 'appReportBug' },
} as const;

/** A message to the site's owner. A toast tells how sending it ended. */
export const FeedbackForm = ({ type, navigation, route }: ScreenInputs & Pick<Feedback, 'type'>) => {
  const { t } = useTranslation();
  const { title, texts } = kinds[type];
  const kept = useDraft<{ values: FormValues; attachment?: LocalFile }>(type);
  const control = useForm(kept.draft?.values);
  const values = useAllValues(control);
  // Values may be missing or of another type, and both count as empty. Since the text is trimmed,
  // a message of mere spaces leaves the button disabled.
  const textOf = (name: string) => (typeof values[name] === 'string' ? values[name].trim() : '');
  const [message, email] = [textOf('message'), textOf('email')];
  // The draft only seeds this state on the first render.
  const [attachment, setAttachment] = useState(kept.draft?.attachment);

  // A demo's account has no address at which anybody could be answered.
  const asksForEmail = getExternalCodeSetup().appInitialisationApi.sandboxEnabled;
  const emailField = { id: 'email', type: 'email', required: true, label: t(`${texts}:emailTitle`) };

  const isTab = isMainNavigator(route);
  // What the last `submit` handed over. It is a ref because writing it needs no new render.
  // Attachments are compared by identity, so picking the same picture again counts as a change.
  const sent = useRef<{ message: string; attachment: typeof attachment }>(undefined);
  const { send, isSending, isSent, getPending } = useFormRequest(
    [ActionTypes.APP_FEEDBACK_REQUEST_SUCCESS],
    [ActionTypes.APP_FEEDBACK_REQUEST_FAILURE],
    () => {
      // Whoever has written on meanwhile isn't finished.
      if (message !== sent.current?.message || attachment !== sent.current.attachment) return;
      // On a tab the form stays open, so it must be emptied for the next message. The email
      // address is left as it is.
      control.setValue('message', '');
      setAttachment(undefined);
      if (!isTab) navigation.goBack();
    },
    { hasToast: true },
  );
  // An email address alone is no draft. `isSent` is held back on a tab, where the form lives on
  // after sending.
  useFormDraft(kept, message || attachment ? { values, attachment } : undefined, {
    isSent: isSent && !isTab,
    getPending,
  });
  const submit = () => {
    // Where no address is asked for, this is `false` and sending goes on. Otherwise a problem is
    // shown at the field, before the keyboard closes or `sent` changes.
    const problem = asksForEmail && getFieldError(emailField, email, t).message;
    if (problem) return control.setError('email', problem);
    Keyboard.dismiss();
    sent.current = { message, attachment };
    // An empty address must become `undefined`: the epic falls back to the member's own address by
    // `??`, which would let an empty string through.
    send(feedbackActions.send({ type, message, email: email || undefined, attachment }));
  };

  return (
    <ScrollingPage {...{ navigation, route, title }} backText={route.params?.isMoreNavigator ? '' : undefined}>
      <FormCard>
        {asksForEmail && <Field {...emailField} control={control} />}
        <Field
          control={control}
          id="message"
          type="textarea"
          label={t(`${texts}:messageTitle`)}
          placeholder={t(`${texts}:messagePlaceholder`)}
        />
        <Attachment texts={texts} file={attachment} onChange={setAttachment} />
      </FormCard>
      <SubmitButton label={t(`${texts}:send`)} disabled={!message} isSending={isSending} onPress={submit} />
    </ScrollingPage>
  );
};
