import { StyleSheet, View } from 'react-native';
import { useScreenProps } from '@/navigation';
import { AppButton, type AppButtonProps } from '@/ui/buttons';
import { useBottomPadding } from './AuthScreen';

interface Props extends Pick<AppButtonProps, 'label' | 'disabled' | 'loading' | 'onPress'> {
  look?: 'auth' | 'reg';
  /** From both sides, as that of the page's content. */
  inset?: number;
}

/** The button that a page's form ends with, within reach of the thumb: for the footer of an `AuthScreen`. */
export const FooterButton = ({ look = 'auth', inset = 30, disabled, ...button }: Props) => {
  const { global } = useScreenProps(['global']);
  const paddingBottom = useBottomPadding();
  return (
    <View style={[styles.footer, { paddingHorizontal: inset, paddingBottom }]}>
      <AppButton
        {...button}
        global={global}
        disabled={disabled}
        labelStyle={global[`${look}ButtonLabel`]}
        style={[global[`${look}ButtonContainer`], disabled && styles.disabled]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  footer: { paddingTop: 12 },
  disabled: { opacity: 0.5 },
});
