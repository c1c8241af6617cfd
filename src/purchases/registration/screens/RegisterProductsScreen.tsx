/*
 * Offers the products for new members and sends the visitor on to the step that is still open. The
 * choice is kept in the store and read back through `useRegistrationProducts`, so it is the same
 * whether the screen comes before the form or after it. `ProductChoice` gets all that the hook
 * returns, while the footer only needs to know whether something is chosen.
 */
import { StyleSheet, Text } from 'react-native';
import { AuthScreen } from '@/auth/components/AuthScreen';
import { FooterButton } from '@/auth/components/FooterButton';
import { navigateCommand, useScreenProps, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { productRoute } from '../../products';
import { ProductChoice } from '../ProductChoice';
import { useRegistrationProducts } from '../useRegistrationProducts';

/** What to buy with a new account, before or after the form is filled in. */
const RegisterProductsScreen = ({ navigation }: ScreenInputs) => {
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  const isFormChecked = useAppSelector(({ signup }) => signup.signupData !== null);
  const registration = useRegistrationProducts();
  const { chosen } = registration;
  // While `signupData` is null the form comes first, and the choice isn't passed along because the
  // store holds it.
  const goOn = () => {
    if (!isFormChecked) navigation.navigate('SignupScreen');
    else if (chosen) navigation.dispatch(navigateCommand(productRoute(chosen, true)));
  };
  return (
    <AuthScreen
      look="reg"
      navigation={navigation}
      footer={<FooterButton look="reg" label={t('signup:continue')} disabled={!chosen} onPress={goOn} />}
    >
      <Text role="heading" style={[global.iosStyleScreenTitle, styles.title, { color: colors.regTextColor }]}>
        {t('signup:selectProduct')}
      </Text>
      <ProductChoice {...registration} />
    </AuthScreen>
  );
};
export default RegisterProductsScreen;

const styles = StyleSheet.create({
  title: { marginTop: 12, marginBottom: 24 },
});
