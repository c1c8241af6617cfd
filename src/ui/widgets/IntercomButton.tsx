/*
 * Draws a round button that opens the support chat, or nothing where the build configuration has
 * it switched off. The default button and the one from the external code setup, if there is one,
 * both go to `HookComponent`, along with the style and the safe area insets.
 */
import { memo, useContext } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets, type EdgeInsets } from 'react-native-safe-area-context';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { select } from '@/platform/os';
import { openChat } from '@/platform/supportChat';
import { BuildConfigContext, isIntercomEnabled } from '@/store/config';
import { IconButton } from '../icons';
import { correctBottomSafeArea, useTheme } from '../theme';

interface Props {
  style?: StyleProp<ViewStyle>;
}

const DefaultButton = ({ style, insets }: Props & { insets: EdgeInsets }) => {
  const { primaryButtonBg, primaryButtonColor } = useTheme().colors;
  // Only iOS takes the safe area into account; Android keeps a fixed 30. The caller's `style`
  // comes later in the list and can override this.
  const bottom = select({ ios: correctBottomSafeArea(insets.bottom) + 50, android: 30 });
  return (
    <IconButton
      icon={{ fontIconName: 'brand-intercom' }}
      size={30}
      tintColor={primaryButtonColor}
      pressHandler={() => void openChat()}
      accessibilityLabel={'Support'}
      touchableStyle={[styles.button, { bottom, backgroundColor: primaryButtonBg }, style]}
    />
  );
};

/** Floats over a screen and opens the support chat, in builds that have one. */
export const IntercomButton = memo(({ style }: Props) => {
  const insets = useSafeAreaInsets();
  const isEnabled = isIntercomEnabled(useContext(BuildConfigContext));
  // Leaving early is possible only below the hooks, which have to run on every render.
  if (!isEnabled) return null;
  const { IntercomButton: Custom } = getExternalCodeSetup().configApi;
  return <HookComponent Default={DefaultButton} Custom={Custom} style={style} insets={insets} isEnabled />;
});

const styles = StyleSheet.create({
  button: {
    position: 'absolute',
    end: 20,
    width: 60,
    height: 60,
    borderRadius: 30,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 2px 8px rgba(0,0,0,0.25)',
    zIndex: 1,
  },
});
