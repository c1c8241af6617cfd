/*
 * Shows an input for each detail that the login parameters lack and repeats the social login with
 * the answers added. Nothing is checked before sending: the site decides what it requires, and
 * after a refusal the inputs that are still blank are marked. The screen stays as it is then, so
 * that the member can fill the gaps and send again.
 */
import { useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { getParam, useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { FloatingLabelInput, type FloatingLabelInputHandle } from '../../components/FloatingLabelInput';
import { useAuthFailure, useFailureAlert } from '../../components/useAuthFailure';
import { socialLoginRequested } from '../actions';
import { SocialForm, useFieldLook } from '../SocialForm';
import { useExitOnLeaving } from '../useExitOnLeaving';

/** What a provider may leave out. */
const fields = [
  { name: 'email', label: 'signup:email', keyboardType: 'email-address', autoComplete: 'email' },
  { name: 'first_name', label: 'signup:firstName', keyboardType: 'default', autoComplete: 'given-name' },
  { name: 'last_name', label: 'signup:lastName', keyboardType: 'default', autoComplete: 'family-name' },
] as const;

/** Asks for what the provider didn't tell of somebody whom the site doesn't know yet. */
const SocialLoginDataInputScreen = ({ navigation, route }: ScreenInputs<'SocialLoginDataInputScreen'>) => {
  const loginParams = getParam('loginParams', route);
  const { t } = useScreenProps(['t']);
  const look = useFieldLook();
  const { alertByCode } = useFailureAlert();
  const dispatch = useDispatch();
  // Settled at the first render, so the inputs and their refs keep their places. A blank value
  // counts as missing too: with a first name but an email of '' and no last name, email and
  // last_name are asked for.
  const [missing] = useState(() => fields.filter(({ name }) => !loginParams[name]));
  // Holds the missing names alone. Where the provider gave an address, typed.email is therefore
  // undefined, and submit falls back to the given one.
  const [typed, setTyped] = useState(() => Object.fromEntries(missing.map(({ name }) => [name, ''])));
  // The refusal that led to this screen may still be in the store. Without this flag, inputs would
  // be marked before anybody had a chance to fill them.
  const [isSent, setIsSent] = useState(false);
  const isRefused = useAppSelector(({ auth }) => Boolean(auth.errorCode));
  // Indexed like the missing fields, so that the "next" key finds the input at + 1.
  const inputs = useRef<(FloatingLabelInputHandle | null)[]>([]);
  useExitOnLeaving();
  useAuthFailure(alertByCode);

  const submit = () => {
    setIsSent(true);
    // Keyboards put a blank behind an address that they suggest.
    const email = typed.email?.trim() ?? loginParams.email;
    // What was typed can't overwrite what the provider gave, as the two share no filled name. The
    // email comes last so that the trimmed one wins over that in typed.
    dispatch(socialLoginRequested({ ...loginParams, ...typed, email }));
  };
  return (
    <SocialForm navigation={navigation} title={t('login:missing_social_info')} onSubmit={submit}>
      {missing.map(({ name, label, ...kind }, at) => {
        const isLast = at === missing.length - 1;
        return (
          <FloatingLabelInput
            key={name}
            {...look}
            {...kind}
            ref={(input) => {
              // React passes null when the input goes away, which the optional call on focus
              // allows for.
              inputs.current[at] = input;
            }}
            placeholder={t(label)}
            value={typed[name]}
            onChangeText={(text) => setTyped((held) => ({ ...held, [name]: text }))}
            error={
              isSent && isRefused && !typed[name] ? t('signup:validationFieldRequired', { value: t(label) }) : undefined
            }
            autoCapitalize="none"
            autoCorrect={false}
            returnKeyType={isLast ? 'done' : 'next'}
            submitBehavior={isLast ? 'blurAndSubmit' : 'submit'}
            onSubmitEditing={isLast ? undefined : () => inputs.current[at + 1]?.focus()}
          />
        );
      })}
    </SocialForm>
  );
};
export default SocialLoginDataInputScreen;
