import { useState } from 'react';
import { Keyboard } from 'react-native';
import type { LocalFile } from '@/api/types';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { whenInView, type ScreenInputs } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useForm, useFormValue } from '@/ui/formFields';
import { getFieldError } from '@/ui/forms';
import { useOnline } from '@/ui/lists';
import { isMainNavigator } from '@/ui/tabBar';
import { Field, FormCard, SubmitButton } from '../components/formParts';
import { ScrollingPage } from '../components/SettingsPage';
import { useOwnRequest } from '../useOwnRequest';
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
  const { send } = useActions(feedbackActions);
  const { loading, success, error } = useAppSelector((state) => state.appFeedback);
  const online = useOnline();
  const control = useForm();
  const message: string = (useFormValue(control, 'message') ?? '').trim();
  const email: string = (useFormValue(control, 'email') ?? '').trim();
  const [attachment, setAttachment] = useState<LocalFile>();

  // A demo's account has no address at which anybody could be answered.
  const asksForEmail = getExternalCodeSetup().appInitialisationApi.sandboxEnabled;
  const emailField = { id: 'email', type: 'email', required: true, label: t(`${texts}:emailTitle`) };

  const request = useOwnRequest(loading, () => {
    if (!success) return;
    control.setValue('message', '');
    setAttachment(undefined);
    if (!isMainNavigator(route)) whenInView(navigation, navigation.goBack);
  });
  const submit = () => {
    const problem = asksForEmail && getFieldError(emailField, email, t).message;
    if (problem) return control.setError('email', problem);
    Keyboard.dismiss();
    send({ type, message, email: email || undefined, attachment });
    request.started();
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
      <SubmitButton
        label={t(`${texts}:send`)}
        disabled={!message}
        isSending={request.isSending}
        // No toast tells of a failure while the phone is offline.
        error={request.hasTried && error && !online ? t('common:checkInternet') : null}
        onPress={submit}
      />
    </ScrollingPage>
  );
};
