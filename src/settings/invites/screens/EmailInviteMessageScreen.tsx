/*
 * Edits the subject and text that go with an invitation. The current message and a callback arrive
 * as route params, the form starts from the message, and an effect hands each change to the
 * callback. There is nothing left to save when the screen closes.
 */
import { useEffect } from 'react';
import { useTranslation } from '@/i18n';
import type { ScreenInputs } from '@/navigation';
import { useForm, useFormValue } from '@/ui/formFields';
import { Field, FormCard, SubmitButton } from '../../components/formParts';
import { ScrollingPage } from '../../components/SettingsPage';
import { useInviteRules } from '../useInviteForm';

/** The invitation's subject and text. Each change goes to the form behind, so no way of leaving loses it. */
export default function EmailInviteMessageScreen({ navigation, route }: ScreenInputs<'EmailInviteMessageScreen'>) {
  const { t } = useTranslation();
  // What remains besides the callback is the start of the form. Without params the form is empty
  // and its changes go nowhere.
  const { onChange, ...start } = route.params ?? {};
  const { canChangeSubject, canChangeContent } = useInviteRules();
  const control = useForm(start);
  const email_subject: string | undefined = useFormValue(control, 'email_subject');
  const email_content: string | undefined = useFormValue(control, 'email_content');
  // Also runs on mount, when it hands back the start values unchanged.
  useEffect(() => onChange?.({ email_subject, email_content }), [onChange, email_subject, email_content]);

  // The button merely goes back. The focus check keeps a second press, while the screen is already
  // leaving, from closing the one behind it too.
  return (
    <ScrollingPage {...{ navigation, route }} title="emailInvites:messageTitle">
      <FormCard>
        {canChangeSubject && (
          <Field
            control={control}
            id="email_subject"
            type="textbox"
            label={t('emailInvites:subjectTitle')}
            inputProps={{ autoCapitalize: 'sentences', autoCorrect: true }}
          />
        )}
        {canChangeContent && (
          <Field control={control} id="email_content" type="textarea" label={t('emailInvites:messageModalTitle')} />
        )}
      </FormCard>
      <SubmitButton
        label={t('common:done')}
        isSending={false}
        onPress={() => navigation.isFocused() && navigation.goBack()}
      />
    </ScrollingPage>
  );
}
