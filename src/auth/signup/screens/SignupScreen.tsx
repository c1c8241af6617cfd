/*
 * Shows the sign-up form as a screen and connects it with the store. It loads the site's fields
 * and legal pages, works out whether and when something is bought with the account, and sends the
 * finished form either to be registered or to be checked first. The answer arrives as a new signup
 * state, which useAnswer compares with the one before, to close the sheet or tell what went wrong.
 * What stood in the store on opening is remembered, so that old errors aren't taken for new ones.
 */
import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { useDispatch } from 'react-redux';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { isAndroid } from '@/platform/os';
import { getPlatformSettings, legalPagesRequested, REGISTER_FLOW, Settings, whenToBuyOnRegister } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { formFieldToViewModel, type FormFieldViewModel } from '@/ui/formFields';
import { LargeTitleHeader } from '@/ui/header';
import { useKeyboard } from '@/ui/device/useKeyboard';
import { withAnimatedhandler, type AnimatedScroll } from '@/ui/widgets';
import { AuthScreen, useBottomPadding } from '../../components/AuthScreen';
import { BehindAgreement } from '../../login/BehindAgreement';
import { UserAgreementText } from '../../login/UserAgreementText';
import { useUserAgreement } from '../../login/useUserAgreement';
import { signupRequested, signupVerificationRequested } from '../../social/actions';
import { useExitOnLeaving } from '../../social/useExitOnLeaving';
import { removeReadyPurchase, selectPaidOrder } from '../products';
import { SignupForm } from '../SignupForm';
import { LEGAL_AGREEMENT_KEY, signupFieldsFetchRequest } from '../signupFields';
import type { SignupState } from '../signup';

type RegisterFlow = ReturnType<typeof whenToBuyOnRegister>;

interface Props extends ScreenInputs, AnimatedScroll {
  /** For custom code that shows the screen in its own way. */
  screenTitle?: string;
  hideTitle?: boolean;
  /**
   * Withholds navigation from AuthScreen alone; the agreement and the custom code still get it.
   */
  hideBackButton?: boolean;
}

const useSignupFields = () => {
  const dispatch = useDispatch();
  const { data, loading, loaded: signupFieldsLoaded } = useAppSelector((state) => state.signupFields);
  const isOnline = useAppSelector(({ network }) => network.online);
  const isSending = useAppSelector(({ signup }) => signup.isFetching);
  // An effect event reads the latest values without being triggered by them. So a failed load
  // isn't repeated in a loop, but when the network or the sending state changes, for example when
  // isSending falls back to false after a refusal.
  const request = useEffectEvent(() => {
    if (!signupFieldsLoaded && !isSending) dispatch(signupFieldsFetchRequest());
  });
  // After a load that failed, the form lacks what the site demands: a refusal may be due to that.
  useEffect(() => request(), [isOnline, isSending]);
  // Memoized because SignupForm registers its fields anew for a new list. The agreement is taken
  // out here, as it has its own tick and useSignupRequest appends its value.
  const signupFields = useMemo(() => {
    const fields = data.map(formFieldToViewModel).filter(({ id }) => id !== LEGAL_AGREEMENT_KEY);
    return getExternalCodeSetup().authApi.filterSignUpInputs(fields) as FormFieldViewModel[];
  }, [data]);
  return { signupFields, signupFieldsLoading: loading };
};

/**
 * Errors by field give the first text: { signup_email: 'Taken', field_1: 'Required' } becomes
 * 'Taken', and an empty object 'default', which the caller replaces with a general text. Without
 * an errorCode, the message in the answer itself is used.
 */
const messageOf = ({ errorCode, user }: SignupState): string =>
  typeof errorCode === 'object' && errorCode
    ? (Object.values(errorCode)[0] ?? 'default')
    : (errorCode ?? user?.data?.message);

/** Tells how the last request ended. A sheet around the screen makes room for what comes next. */
const useAnswer = (signup: SignupState, isPaid: boolean, hideModal?: () => void) => {
  const { t } = useScreenProps(['t']);
  // Whoever has paid and comes back to the form is told what was wrong with it.
  const last = useRef(isPaid ? undefined : signup);
  const answer = useEffectEvent((before: SignupState | undefined) => {
    // Looks for the step from no kept form to a kept one, so later changes of the state while the
    // form is held don't count as a new check.
    const isVerified = before && !before.signupData && signup.signupData;
    const isCreated = signup.user !== before?.user && signup.user?.data?.success === true;
    if (isVerified || isCreated) return hideModal?.();
    // On the first run, before is the current state itself, which keeps an old error silent. If
    // something is paid for, before is undefined there and the error is told.
    if (signup === before || !(signup.errorCode || signup.user?.data?.code)) return undefined;
    const message = messageOf(signup);
    return alert(t('signup:failModalTitle'), message === 'default' ? t('common:failDefaultMessage') : message, [
      { text: t('signup:failModalOk') },
    ]);
  });
  useEffect(() => {
    // The ref moves on before the answer is worked out, so each state is compared with its direct
    // predecessor.
    const before = last.current;
    last.current = signup;
    answer(before);
  }, [signup]);
};

/** The rules that are agreed to, by a tick where the site asks for one and has a page to show. */
const useAgreement = (navigation: ScreenInputs['navigation']) => {
  const { t } = useTranslation();
  const { global, colors, config, authModal } = useScreenProps(['global', 'colors', 'config', 'authModal']);
  const agreement = useUserAgreement(navigation);
  const { termsOfService, privacyPolicy, handleUserAgreementLinkPress: handleLinkPress } = agreement;
  const [agreementChecked, onAgreementChecked] = useState(false);
  const platform = useAppSelector(getPlatformSettings);
  const hasPage = Boolean(termsOfService?.content || privacyPolicy?.content);
  const isWanted = Boolean(platform[Settings.REGISTER_LEGAL_AGREEMENT]);
  // Without a page there is nothing to tick: isAgreementChecked is then true, and the agreement
  // isn't appended to the form even if the site wants it.
  const withCheckbox = hasPage && isWanted;
  const dispatch = useDispatch();
  const isOnline = useAppSelector(({ network }) => network.online);
  const isSending = useAppSelector(({ signup }) => signup.isFetching);
  // An app that was opened without a network hasn't loaded them. Without their tick, the site refuses the form.
  useEffect(() => {
    // As isSending is a dependency, pages that are still lacking are asked for again when a
    // request ends.
    if (isWanted && !hasPage && isOnline && !isSending) dispatch(legalPagesRequested());
  }, [isWanted, hasPage, isOnline, isSending, dispatch]);
  const { UserAgreementTextComponent, UserAgreementModalComponent } = getExternalCodeSetup().authApi;

  // The screen places it by withCheckbox: with one, inside the form above the button; without one,
  // below the form.
  const text = (
    <HookComponent
      Default={UserAgreementText}
      Custom={UserAgreementTextComponent}
      register
      t={t}
      global={global}
      colors={colors}
      termsOfService={termsOfService}
      privacyPolicy={privacyPolicy}
      withCheckbox={withCheckbox}
      agreementChecked={agreementChecked}
      onAgreementChecked={onAgreementChecked}
      onPress={handleLinkPress}
    />
  );
  const modal = UserAgreementModalComponent ? (
    <HookComponent
      Custom={UserAgreementModalComponent}
      {...agreement.ownModalProps}
      config={config}
      headerStyle={authModal && { marginTop: 20 }}
      onPress={handleLinkPress}
      agreementChecked={agreementChecked}
      onAgreementChecked={onAgreementChecked}
    />
  ) : (
    agreement.agreementModal
  );
  return {
    pages: { termsOfService, privacyPolicy },
    withCheckbox,
    isAgreementChecked: !withCheckbox || agreementChecked,
    text,
    modal,
    modalState: agreement.modalState,
  };
};

/** Sends the form, or has it checked first where something is bought with the account. */
const useSignupRequest = (isFetching: boolean, flow: RegisterFlow, withUserAgreementCheckbox: boolean) => {
  const dispatch = useDispatch();
  const { t } = useScreenProps(['t']);
  return (form: FormData, signupEmail: string | undefined) => {
    if (getExternalCodeSetup().appInitialisationApi.sandboxEnabled) {
      return alert(t('common:sandbox_sign_up_alert_title'), t('common:sandbox_sign_up_alert_message'));
    }
    if (isFetching) return undefined;
    // SignupForm builds a new FormData for each submit, so the key doesn't pile up over several
    // tries.
    if (withUserAgreementCheckbox) form.append(LEGAL_AGREEMENT_KEY, 'true');
    // Without a flow the account is requested directly. Otherwise the flow travels along, as the
    // verification epic needs it to pick what opens next.
    return dispatch(flow ? signupVerificationRequested(form, signupEmail, flow) : signupRequested(form));
  };
};

/** The last field and the button can be scrolled well into sight. */
const ABOVE_KEYBOARD = 60;

const SignupScreen = ({ navigation, adjustedScroll, onScroll, ...props }: Props) => {
  const screenProps = useScreenProps();
  const { t } = useTranslation();
  const { global, colors, authModal } = screenProps;
  const dispatch = useDispatch();
  const signup = useAppSelector((state) => state.signup);
  const readyForPurchasing = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing.readyForPurchasing);
  // Compared with undefined, as in withOrder, so an order id of 0 still counts as paid.
  const isPaid = useAppSelector(selectPaidOrder) !== undefined;
  const whenToBuy = useAppSelector(whenToBuyOnRegister);
  // What is paid for already isn't bought again.
  const flow = isPaid ? undefined : whenToBuy;
  const settings = useAppSelector((state) => state.settings.settings);
  const fields = useSignupFields();
  const agreement = useAgreement(navigation);
  const _signup = useSignupRequest(signup.isFetching, flow, agreement.withCheckbox);
  const [productsCount, setProductsCount] = useState<number>();
  // Shared: AuthScreen gets it for its scroll view, and SignupForm jumps to the top with it when
  // something is refused.
  const scrollViewRef = useRef(null);
  const { keyboardShown: footerVisible } = useKeyboard();
  const bottomPadding = useBottomPadding();
  // Only whoever has paid meanwhile goes on with the form that was refused.
  const [goesOn] = useState(isPaid || signup.signupData !== null);
  // Stays as it was in the first render. Field errors that are the same object are passed on as
  // null; with goesOn it holds null instead, so the old errors do reach the form that is
  // continued.
  const [before] = useState({ user: signup.user, errors: goesOn ? null : signup.fieldErrors });
  // Compared with the user found on opening, so an account made earlier doesn't mark this form as
  // sent.
  const isCreated = signup.user !== before.user && signup.user?.data?.success === true;
  useAnswer(signup, isPaid, authModal?.hideModal);
  useExitOnLeaving();

  const isDuring = flow === REGISTER_FLOW.DURING;
  // The cleanup runs on leaving and also when the flow stops being DURING, for instance once an
  // order is paid; the product chosen in this form is then forgotten.
  useEffect(() => {
    if (!isDuring) return undefined;
    return () => void dispatch(removeReadyPurchase());
  }, [isDuring, dispatch]);

  // Without a purchase, or with one on this same form, the screen carries the page title. In the
  // other flows it is titled as the account details.
  const isAccountOnly = !flow || isDuring;
  const title = props.screenTitle ?? t(isAccountOnly ? 'signup:pageTitle' : 'signup:accountDetails');
  // Whoever has chosen a product goes on here: the form's name stands small in the bar and stays there.
  const isNextStep = whenToBuy === REGISTER_FLOW.BEFORE;
  const color = colors.regTextColor;
  // At a scroll of 40 the small title is still hidden, just past it the title fades in. Where
  // isNextStep is set, this style is left out and the title stays visible.
  const shownWhenScrolled = useAnimatedStyle(() => ({ opacity: withTiming(adjustedScroll.value > 40 ? 1 : 0) }));
  return (
    <BehindAgreement modalState={agreement.modalState} over={agreement.modal}>
      <AuthScreen
        look="reg"
        navigation={props.hideBackButton ? undefined : navigation}
        headerTitle={
          !props.hideTitle && (
            <Animated.Text
              role="heading"
              aria-hidden={!isNextStep}
              numberOfLines={1}
              style={[global.appHeaderTitle, styles.title, { color }, !isNextStep && shownWhenScrolled]}
            >
              {title}
            </Animated.Text>
          )
        }
        scrollProps={{ innerRef: scrollViewRef, onScroll }}
        contentStyle={isAndroid && footerVisible && { paddingBottom: bottomPadding + ABOVE_KEYBOARD }}
      >
        {isNextStep ? (
          <View style={styles.belowBar} />
        ) : (
          !props.hideTitle && (
            <LargeTitleHeader title={title} scrollY={adjustedScroll} titleStyle={{ color }} style={styles.largeTitle} />
          )
        )}
        <SignupForm
          {...fields}
          goesOn={goesOn}
          isCreated={isCreated}
          fieldErrors={signup.fieldErrors === before.errors ? null : signup.fieldErrors}
          signupInProgress={signup.isFetching}
          signupRequest={_signup}
          buttonLabel={t(flow ? 'signup:continue' : 'signup:createAccount')}
          isAgreementChecked={agreement.isAgreementChecked}
          renderAgreementComponent={() => agreement.withCheckbox && agreement.text}
          renderSignupScreenAfterInputs={() =>
            getExternalCodeSetup().authApi.renderSignUpScreenAfterInputs?.({
              ...screenProps,
              ...props,
              ...fields,
              ...agreement.pages,
              screenProps,
              t,
              settings,
              navigation,
              adjustedScroll,
              onScroll,
              signup,
              withUserAgreementCheckbox: agreement.withCheckbox,
              whenToBuyOnRegister: flow,
              readyForPurchasing,
            })
          }
          whenToBuyOnRegister={flow}
          readyForPurchasing={readyForPurchasing}
          productsCount={productsCount}
          setProductsCount={setProductsCount}
          scrollViewRef={scrollViewRef}
        />
        {!agreement.withCheckbox && agreement.text}
      </AuthScreen>
    </BehindAgreement>
  );
};
export default withAnimatedhandler()(SignupScreen);

/**
 * The small title is centred between equal margins, so a back button beside it doesn't push it
 * aside: in a bar 390 wide it gets 250.
 */
const styles = StyleSheet.create({
  title: { position: 'absolute', start: 70, end: 70, textAlign: 'center' },
  largeTitle: { marginTop: 4, marginBottom: 24 },
  belowBar: { height: 16 },
});
