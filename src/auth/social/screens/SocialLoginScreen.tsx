/*
 * Draws the entrance with a button for each usable provider, a link to the login by email and,
 * where the site lets people sign up, a bar at the bottom. The list of buttons comes from custom
 * code's order, narrowed by build and site. A press goes to useSignIn, which runs the login and
 * reports which provider is busy, so that its button alone shows the loading state.
 */
import { use } from 'react';
import { Dimensions, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { BuildConfigContext, isFeatureEnabled, isSignUpEnabled, sourceFromConfigImage } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';
import { AppImage } from '@/ui/images';
import { AuthScreen, useBottomPadding } from '../../components/AuthScreen';
import { isProvider, providers } from '../providers';
import { SocialButton } from '../SocialButton';
import { useSignIn } from '../useSignIn';
import { useSocialLook } from '../useSocialLook';

/** The providers that this build knows and the site switched on, as custom code orders them. */
const useProviders = () => {
  const buildConfig = use(BuildConfigContext);
  const features = useAppSelector((state) => state.featureStatuses);
  const isOn = isFeatureEnabled({ featureStatuses: features });
  // The unknown names have to go first, because the second filter reads a row of the table for
  // each name and would throw on a missing one. From google, pigeon and twitter, with Twitter
  // switched off on the site, only google is left, and the order is kept.
  return getExternalCodeSetup()
    .screenHooksApi.socialLoginButtonsOrder.filter(isProvider)
    .filter((name) => providers[name].isConfigured(buildConfig) && isOn(providers[name].feature));
};

/**
 * Stays enabled during a login, unlike the bar below: following it takes the focus from this
 * screen, which gives up the request under way.
 */
const EmailLink = ({ navigation }: Pick<ScreenInputs, 'navigation'>) => {
  const { isWhite, color } = useSocialLook();
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  return (
    <TouchableOpacity
      accessibilityRole="link"
      hitSlop={12}
      onPress={() => navigation.navigate('LoginScreen')}
      style={styles.email}
    >
      <Text style={[global.text, { color }]}>{t('login:withEmail')}</Text>
      <Icon fontIconName="angle-right" weight={300} size={18} tintColor={isWhite ? color : colors.linkArrowColor} />
    </TouchableOpacity>
  );
};

const SignUpBar = ({ navigation }: Pick<ScreenInputs, 'navigation'>) => {
  const { isWhite, color } = useSocialLook();
  const { t, global } = useScreenProps(['t', 'global']);
  const isFetching = useAppSelector(({ auth }) => auth.isFetching);
  // The padding belongs to the bar itself, so its background also fills the space beneath the
  // text.
  const paddingBottom = useBottomPadding();
  const own = getExternalCodeSetup().cssApi.customColors;
  // A colour of custom code wins. Otherwise a translucent layer lightens or darkens the page's own
  // colour, whichever that is.
  const backgroundColor = own.authBottomBg || (isWhite ? 'rgba(255,255,255,0.2)' : 'rgba(0,0,0,0.1)');
  return (
    <TouchableOpacity
      accessibilityRole="link"
      disabled={isFetching}
      onPress={() => navigation.navigate('SignupScreen')}
      style={[styles.bar, { paddingBottom, backgroundColor }]}
    >
      <Text style={[global.text, { color: own.authBottomText1Color || color }]}>
        {t('login:haveAccount')}{' '}
        <Text style={[styles.signUp, { color: own.authBottomText2Color || color }]}>{t('login:signup')}</Text>
      </Text>
    </TouchableOpacity>
  );
};

/** The way in with an account from elsewhere. */
const SocialLoginScreen = ({ navigation }: ScreenInputs) => {
  const { config } = useScreenProps(['config']);
  // Compared with true, so the bar stays away for any other result, such as undefined.
  const canSignUp = useAppSelector(isSignUpEnabled) === true;
  const names = useProviders();
  const { busy, signIn } = useSignIn(navigation);
  const { backgroundColor, isWhite } = useSocialLook();
  return (
    <AuthScreen
      backgroundColor={backgroundColor}
      footer={canSignUp && <SignUpBar navigation={navigation} />}
      contentStyle={styles.content}
    >
      <AppImage source={sourceFromConfigImage(config.login_logo)} resizeMode="contain" style={styles.logo} />
      <View style={styles.buttons}>
        {names.map((name) => (
          <SocialButton
            key={name}
            provider={name}
            isWhite={isWhite}
            loading={busy === name}
            onPress={() => void signIn(name)}
          />
        ))}
      </View>
      <EmailLink navigation={navigation} />
    </AuthScreen>
  );
};
export default SocialLoginScreen;

/**
 * The window's height is read once, when the module loads, and isn't followed afterwards. A window
 * 640 high gets no margin above the buttons, one of 667 gets 10.
 */
const styles = StyleSheet.create({
  content: { justifyContent: 'center' },
  logo: { alignSelf: 'center', width: 180, height: 120, marginVertical: 30 },
  buttons: { marginTop: Dimensions.get('window').height < 667 ? 0 : 10 },
  email: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, marginVertical: 30 },
  bar: { alignItems: 'center', paddingTop: 20 },
  signUp: { fontWeight: '600' },
});
