/*
 * Draws the site's sign-up fields with the button below them, and turns what was typed into a
 * request. The chosen member type decides which fields are visible; those are registered with the
 * form, so a submit checks them and passes the values to buildSignupFormData, whose result goes
 * out through signupRequest. The parent owns the request: refusals come back as fieldErrors,
 * progress as signupInProgress. The member type and the typed values live here, in a hook's state
 * and in the form.
 */
import { useEffect, useMemo, useState, type ReactNode, type RefObject } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import { useScreenProps } from '@/navigation';
import { alert } from '@/platform/alert';
import { REGISTER_FLOW } from '@/store/config';
import { AppButton, type AppButtonProps } from '@/ui/buttons';
import { getFeatureParts } from '@/ui/featureParts';
import { getRegFormTheme } from '@/ui/forms';
import {
  addOptionalSubLableToFormField,
  choicesOf,
  chosenValue,
  FormField,
  isTextField,
  useForm,
  valueNames,
  type Form,
  type FormFieldViewModel,
  type FormValues,
} from '@/ui/formFields';
import { autofillOf } from './autofill';
import { buildSignupFormData, isShownTo, registerSignupFields } from './formData';

interface Props {
  signupFields: FormFieldViewModel[];
  signupFieldsLoading: boolean;
  /** Somebody buys something with their account, and has filled the form in before. */
  goesOn: boolean;
  /** The account is there. */
  isCreated: boolean;
  fieldErrors: Record<string, string> | null;
  /**
   * While this is set, the button shows that it is loading, and an empty view, drawn last, lies
   * over the whole form and takes the touches.
   */
  signupInProgress: boolean;
  signupRequest: (form: FormData, signupEmail: string | undefined) => void;
  buttonLabel: string;
  isAgreementChecked: boolean;
  renderAgreementComponent: () => ReactNode;
  renderSignupScreenAfterInputs: () => ReactNode;
  whenToBuyOnRegister: unknown;
  readyForPurchasing: unknown;
  productsCount?: number;
  setProductsCount: (count: number) => void;
  scrollViewRef: RefObject<{ scrollTo?: (to: { y: number }) => void } | null>;
}

/** The member type that the site, or the person on an earlier screen, has chosen already. */
const findMemberType = (fields: FormFieldViewModel[], form: Form) => {
  const field = fields.find(({ type }) => type === 'membertypes');
  if (!field) return undefined;
  const value = form.getValue(String(field.id));
  // Without a value in the form, the site's default option counts; with one, the option that
  // stands for it. No match gives undefined, which isShownTo treats like the type "null".
  const option = choicesOf(field).find((choice) =>
    value === undefined ? choice.isDefaultOption : chosenValue(field, choice) === value,
  );
  return option && String(option.key);
};

/** What the chosen member type is asked for. */
const useVisibleFields = (signupFields: FormFieldViewModel[], form: Form) => {
  const { t } = useScreenProps(['t']);
  // null means that nobody has chosen in this form yet, so the type is worked out from the form
  // and the defaults on each render. undefined is a value of its own and isn't replaced by the
  // default.
  const [profileType, setProfileType] = useState<string | null | undefined>(null);
  const memberType = profileType === null ? findMemberType(signupFields, form) : profileType;
  // The list has to stay the same object between renders: the effect below depends on it, and a
  // new one would unregister and register all the names again.
  const visibleFields = useMemo(
    () => signupFields.filter(isShownTo(memberType)).map((field) => addOptionalSubLableToFormField(field, t)),
    [signupFields, memberType, t],
  );
  useEffect(() => registerSignupFields(form, visibleFields, memberType, t), [form, visibleFields, memberType, t]);
  return { visibleFields, profileType: memberType, setProfileType };
};

interface ButtonInputs extends Pick<AppButtonProps, 'global' | 'disabled' | 'label' | 'loading' | 'spinnerColor'> {
  doSignup: () => void;
}

const BuiltInButton = ({ global, doSignup, disabled, ...look }: ButtonInputs) => (
  <View style={disabled && styles.disabled}>
    <AppButton
      {...look}
      global={global}
      disabled={disabled}
      onPress={doSignup}
      labelStyle={[global?.regButtonLabel, disabled && styles.disabledLabel]}
      style={global?.regButtonContainer}
    />
  </View>
);

/** What is sold to new members. */
const Products = ({ productsCount = 0, setProductsCount }: Pick<Props, 'productsCount' | 'setProductsCount'>) => {
  // The count is 0 until the picker reports one through setProductsCount. Until then, and with a
  // single product, a blank strip stands in place of the heading.
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  const { SignupProductsPicker } = getFeatureParts();
  return (
    <>
      {productsCount > 1 ? (
        <Text role="heading" style={[global.profileInputLabel, styles.products, { color: colors.regTextColor }]}>
          {t('signup:selectProduct')}
        </Text>
      ) : (
        <View style={styles.products} />
      )}
      <SignupProductsPicker setProductsCount={setProductsCount} />
    </>
  );
};

/** The site's own fields, and the button below them. */
export const SignupForm = (props: Props) => {
  const { signupFields, fieldErrors, signupInProgress, whenToBuyOnRegister, scrollViewRef } = props;
  const { t } = useTranslation();
  const { config, global, colors } = useScreenProps(['config', 'global', 'colors']);
  const kept = useDraft<FormValues>('sign-up');
  const form = useForm(props.goesOn ? kept.draft : undefined);
  const { visibleFields, ...memberType } = useVisibleFields(signupFields, form);
  const withoutPasswords = () => {
    // Looks through all fields, not just the visible ones: a password typed under another member
    // type can still be in the form, and would otherwise get into the draft.
    const secrets = signupFields.filter(({ type }) => type === 'password').flatMap(valueNames);
    return Object.fromEntries(Object.entries(form.getAll()).filter(([name]) => !secrets.includes(name)));
  };
  useFormDraft(kept, withoutPasswords, { isSent: props.isCreated });
  useEffect(() => {
    if (!fieldErrors) return;
    form.setErrors(fieldErrors);
    scrollViewRef.current?.scrollTo?.({ y: 0 });
  }, [form, fieldErrors, scrollViewRef]);

  const doSignup = () =>
    form.submit(
      (values) => {
        // visibleFields tells which names are ticks or dates. A tick held as field_7[2] goes out
        // as field_7[], and a date in field_9 as field_9_day, field_9_month and field_9_year.
        const { form: data, signupEmail } = buildSignupFormData(visibleFields, values);
        props.signupRequest(data, signupEmail);
      },
      (problem) => {
        scrollViewRef.current?.scrollTo?.({ y: 0 });
        alert('Error', problem || 'Please make sure all fields are valid.');
      },
    );

  // The hooks all stand above this return, since React needs the same ones in each render. An
  // empty list shows the spinner too, so a form without fields can't be sent.
  if (props.signupFieldsLoading || !visibleFields.length) {
    return <ActivityIndicator color={colors.regTextColor} style={styles.spinner} />;
  }
  // Gets the keyboard's "done" key. The loop can compare by identity because both sides come from
  // visibleFields.
  const lastLine = visibleFields.findLast(isTextField);
  const isProductMissing = whenToBuyOnRegister === REGISTER_FLOW.DURING && !props.readyForPurchasing;
  return (
    <View>
      {visibleFields.map((field) => (
        <FormField
          key={field.id}
          {...memberType}
          field={field}
          control={form}
          t={t}
          config={config}
          global={global}
          colors={colors}
          formTheme={getRegFormTheme}
          inputProps={{ ...autofillOf(field), returnKeyType: field === lastLine ? 'done' : 'next' }}
        />
      ))}
      {props.renderSignupScreenAfterInputs()}
      {whenToBuyOnRegister === REGISTER_FLOW.DURING && <Products {...props} />}
      {props.renderAgreementComponent()}
      <HookComponent
        Default={BuiltInButton}
        Custom={getExternalCodeSetup().authApi.SignupButton}
        disabled={!props.isAgreementChecked || isProductMissing}
        global={global}
        doSignup={doSignup}
        label={props.buttonLabel}
        loading={signupInProgress}
        spinnerColor={colors.regButtonTextColor}
        visibleFields={visibleFields}
        fieldValues={form.getValues()}
        formState={form.formState}
        getValues={form.getValues}
      />
      {signupInProgress && <View style={StyleSheet.absoluteFill} />}
    </View>
  );
};

/**
 * Both opacities apply to the label of a disabled button, as it lies inside the faded view: 0.6
 * times 0.4 leaves 0.24.
 */
const styles = StyleSheet.create({
  spinner: { marginVertical: 60 },
  products: { minHeight: 30 },
  disabled: { opacity: 0.6 },
  disabledLabel: { opacity: 0.4 },
});
