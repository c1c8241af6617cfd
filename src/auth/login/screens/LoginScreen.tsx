/*
 * Puts the login screen together: logo, title, inputs, button and the links below, with the legal
 * pages and a notice lying over them. `useAgreement` supplies the check that `useLoginForm` runs
 * before it sends anything, and the text that shows when the site has no sign-up. `useRefusal`
 * acts once when the screen mounts, for members who are logged in but may go no further. The time
 * of the last refusal is kept outside the components, since the logout that follows replaces them.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { builtKey } from '@/i18n';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { getPlatformSettings, isSignUpEnabled, Settings, sourceFromConfigImage } from '@/store/config';
import type { Dispatch } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { TimedNotice, type TimedNoticeHandle } from '@/ui/overlays/TimedNotice';
import { AuthScreen } from '../../components/AuthScreen';
import { logout } from '../../session/logout';
import { BehindAgreement } from '../BehindAgreement';
import { CredentialInputs } from '../CredentialInputs';
import { LoginButton } from '../LoginButton';
import { GuestLink, SignUpLink, useIsGuestWelcome } from '../LoginLinks';
import { LoginLogo } from '../LoginLogo';
import { useLoginForm } from '../useLoginForm';
import { UserAgreementText } from '../UserAgreementText';
import { useUserAgreement } from '../useUserAgreement';

interface Props extends ScreenInputs {
  /** For custom code that shows the screen in its own way. */
  screenTitle?: string;
  hideLogo?: boolean;
  hideTitle?: boolean;
  hideForgotPassword?: boolean;
}

const selectIsRefused = ({ auth, settings }: RootState) => {
  // Without access rules both values are undefined, so the comparison below fails and nobody is
  // refused.
  const { can_access, restrict_action } = settings.settings.access_controls?.app ?? {};
  return auth.isLoggedIn && !can_access && restrict_action === 'login_screen';
};

/** The logout makes the screens anew: the word about it has to outlive them. */
let refusedAt = -Infinity;

/**
 * A member whom the site lets nowhere but here is told so, and logged out. An administrator who sees the app as that
 * member stays logged in, and finds the way back below the screen.
 */
const useRefusal = () => {
  const dispatch = useDispatch<Dispatch>();
  const isRefused = useAppSelector(selectIsRefused);
  const isViewingAs = useAppSelector(({ user }) => Boolean(user.isViewingAsUserId));
  const notice = useRef<TimedNoticeHandle>(null);
  // As an effect event it reads the current values without making the effect depend on them.
  const refuse = useEffectEvent(() => {
    // The time is noted before the logout, which may replace this screen at once.
    if (isRefused) refusedAt = performance.now();
    if (isRefused && !isViewingAs) dispatch(logout());
    // The new screen finds nobody refused any more, but still shows the notice if it mounts within
    // 3 seconds. Refused at 1000 ms and mounted again at 1800 ms, the difference is 800 and the
    // notice comes; at 5000 ms it does not. The starting value of minus infinity never passes.
    if (performance.now() - refusedAt < 3000) notice.current?.present();
  });
  // Runs once for each mount, so a change of the rules while the screen stands has no effect until
  // it is made again.
  useEffect(() => refuse(), []);
  return notice;
};

/** A site without sign-up has its rules agreed to here. */
const useAgreement = (navigation: ScreenInputs['navigation']) => {
  const { t } = useScreenProps(['t']);
  const { termsOfService, privacyPolicy, ...showing } = useUserAgreement(navigation);
  const [agreementChecked, onAgreementChecked] = useState(false);
  // Anything but a plain true counts as no sign-up, and then the agreement is asked for here.
  const canSignUp = useAppSelector(isSignUpEnabled) === true;
  const platform = useAppSelector(getPlatformSettings);
  const withCheckbox = Boolean(platform[Settings.REGISTER_LEGAL_AGREEMENT]);

  const isAgreed = () => {
    // The order is part of the translation key: both pages give
    // `user_agreement_message_privacy_terms`, the terms alone `user_agreement_message_terms`.
    // Swapping the entries would ask for another key.
    const pages = [privacyPolicy?.content && 'privacy', termsOfService?.content && 'terms'].filter(Boolean);
    // With sign-up the screen shows no checkbox, so asking for a tick would lock everybody out.
    // The same holds when the site wants no checkbox or has no page with content.
    if (canSignUp || !withCheckbox || agreementChecked || pages.length === 0) return true;
    alert(t('login:user_agreement_title'), t(builtKey(`login:user_agreement_message_${pages.join('_')}`)));
    return false;
  };
  // These are props of `UserAgreementText`, kept apart so that the screen can spread them as they
  // are.
  const text = { termsOfService, privacyPolicy, withCheckbox, agreementChecked, onAgreementChecked };
  return { ...showing, canSignUp, isAgreed, text };
};

const LoginScreen = ({ navigation, screenTitle, hideLogo, hideTitle, hideForgotPassword }: Props) => {
  const screenProps = useScreenProps();
  const { t, global, colors, config, calcFontSize } = screenProps;
  const agreement = useAgreement(navigation);
  // The form calls `isAgreed` only after it has found both a name and a password, so an empty form
  // raises no alert about the agreement.
  const form = useLoginForm(navigation, agreement.isAgreed);
  const notice = useRefusal();
  const isGuestWelcome = useIsGuestWelcome();

  const color = colors.authTextColor;
  return (
    <BehindAgreement
      modalState={agreement.modalState}
      over={
        <>
          {agreement.agreementModal}
          <TimedNotice ref={notice} title={t('toasts:noPermissionToLogin')} style={styles.notice} />
        </>
      }
    >
      <AuthScreen>
        <LoginLogo hideLogo={hideLogo} source={sourceFromConfigImage(config.login_logo)} />
        {!hideTitle && (
          <Text role="heading" style={[global.appHeaderTitle, styles.title, { color, fontSize: calcFontSize(24) }]}>
            {screenTitle ?? t('login:title')}
          </Text>
        )}
        <CredentialInputs form={form} />
        {!hideForgotPassword && (
          <TouchableOpacity
            accessibilityRole="link"
            hitSlop={16}
            onPress={() => navigation.navigate('ForgotScreen')}
            style={styles.forgot}
          >
            <Text style={[global.text, { color, fontSize: calcFontSize(12) }]}>{t('login:forgot')}</Text>
          </TouchableOpacity>
        )}
        <LoginButton form={form} screenProps={screenProps} />
        {isGuestWelcome && <GuestLink navigation={navigation} />}
        <View style={styles.space} />
        {agreement.canSignUp ? (
          <SignUpLink navigation={navigation} />
        ) : (
          <UserAgreementText
            {...agreement.text}
            t={t}
            global={global}
            colors={colors}
            onPress={agreement.handleUserAgreementLinkPress}
            style={{ marginTop: isGuestWelcome ? 0 : 30 }}
          />
        )}
      </AuthScreen>
    </BehindAgreement>
  );
};
export default LoginScreen;

/**
 * The growing space pushes what follows it to the lower end of the screen and never shrinks below
 * 30.
 */
const styles = StyleSheet.create({
  title: { marginBottom: 45, textAlign: 'center' },
  forgot: { alignSelf: 'flex-end', marginBottom: 24 },
  space: { flexGrow: 1, minHeight: 30 },
  notice: { top: 60 },
});
