/*
 * Shows the form for email and password through AccountForm and adds the checks made before
 * sending. The check returns messages keyed by field name, and an empty object lets the form be
 * sent. External code decides whether the email can be edited.
 */
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import { validateEmail } from '@/lib/patterns';
import type { ScreenInputs } from '@/navigation';
import type { FormValues } from '@/ui/formFields';
import { AccountForm } from '../AccountForm';

export default function LoginInfoScreen(props: ScreenInputs) {
  const { t } = useTranslation();
  const { isEmailInputEditable } = getExternalCodeSetup().loginInfoScreenHooksApi;

  // A field that the site's form doesn't have is undefined: a member with a social login has no current password.
  const check = ({ account_email: email, current_password, pass1, pass2 }: FormValues) => ({
    ...(email !== undefined && !validateEmail(email) && { account_email: t('login:invalid_email_address') }),
    ...(current_password === '' && { current_password: t('login:current_pass_cant_be_empty') }),
    ...(pass2 !== undefined && pass1 !== pass2 && { pass2: t('login:password_missmatch') }),
  });
  // The keys of inputProps and of the check's result must match the site's field names. If pass1
  // is "abc" and pass2 "abd", the message appears at pass2; two empty ones are equal and pass.
  return (
    <AccountForm
      {...props}
      check={check}
      stem="LOGIN_INFO"
      texts="loginInfo"
      successText="loginInfo:successTitle"
      inputProps={{
        account_email: {
          placeholder: t('login:accountEmailPlaceholder'),
          autoComplete: 'email',
          editable: isEmailInputEditable,
        },
        current_password: { placeholder: t('login:accountPasswordPlaceholder'), autoComplete: 'current-password' },
        pass1: { autoComplete: 'new-password' },
        pass2: { placeholder: t('login:accountRepeatPasswordPlaceholder'), autoComplete: 'new-password' },
      }}
    />
  );
}
