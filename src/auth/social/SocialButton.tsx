/*
 * Draws the login button of one social provider, with the label and colours listed for it in
 * `providers`. The entry in `global` under the provider's name comes last in the style and so
 * overrides the colours set here.
 */
import { AppButton } from '@/ui/buttons';
import { Icon } from '@/ui/icons';
import { useScreenProps } from '@/navigation';
import type { SocialProvider } from '@/platform/socialLogin';
import { providers } from './providers';

interface Props {
  provider: SocialProvider;
  /** For dark backgrounds, where the provider's colour goes to the label. */
  isWhite: boolean;
  loading: boolean;
  onPress: () => void;
}

export const SocialButton = ({ provider, isWhite, loading, onPress }: Props) => {
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  // `iconColors` is a pair: the first is for the coloured button, the second for the white one.
  // Without its own pair a provider gets the primary button's colour, then its own.
  const { label, color, iconColors = [colors.primaryButtonColor, color], labelColor = color } = providers[provider];
  return (
    <AppButton
      global={global}
      label={t(label)}
      labelStyle={isWhite ? { color: labelColor } : { color: '#ffffff' }}
      style={[{ backgroundColor: isWhite ? '#ffffff' : color, marginBottom: 12 }, global[`${provider}LoginButton`]]}
      loading={loading}
      onPress={onPress}
    >
      <Icon
        fontIconName={`brand-${provider}`}
        rtlStyleFix="handled"
        weight={300}
        size={20}
        tintColor={iconColors[isWhite ? 1 : 0]}
        styles={{ marginEnd: 10 }}
      />
    </AppButton>
  );
};
