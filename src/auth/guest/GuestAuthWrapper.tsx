import { isValidElement, type ReactNode } from 'react';
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { useTranslation } from '@/i18n';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import type { GuestAuthWrapperProps } from '@/ui/featureParts';
import { IconButton } from '@/ui/icons';
import { CardContext } from '@/ui/react/cardActions';
import { useTheme } from '@/ui/theme';
import { useAuthModal } from '@/ui/session/useAuthModal';

interface GateProps {
  onPress?: () => unknown;
  children: ReactNode;
}

/** What a screen reader would say of the control, which now can't be reached. */
const nameOf = (control: ReactNode): string | undefined => {
  if (typeof control === 'string') return control;
  if (Array.isArray(control)) return control.map(nameOf).find(Boolean);
  if (!isValidElement<Record<string, ReactNode>>(control)) return undefined;
  const { accessibilityLabel, 'aria-label': name = accessibilityLabel, label, children } = control.props;
  return nameOf(name) ?? nameOf(label) ?? nameOf(children);
};

/** The control shares its row or column with others as if nothing stood around it. */
const roomOf = (control: ReactNode): ViewStyle | undefined => {
  if (!isValidElement<{ style?: StyleProp<ViewStyle> }>(control)) return undefined;
  const { flex, flexGrow, flexShrink, alignSelf } = StyleSheet.flatten(control.props.style) ?? {};
  return { flex, flexGrow, flexShrink, alignSelf };
};

/**
 * Shows a control and takes the touches that are meant for it. Android's screen reader still finds the buttons inside,
 * each by its own name, and presses them without a touch: it is led here too.
 */
const Gate = ({ onPress, children }: GateProps) => {
  const { t } = useTranslation();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={nameOf(children)}
      accessibilityHint={t('login:login')}
      importantForAccessibility="no"
      onClickCapture={(event) => {
        event.stopPropagation();
        onPress?.();
      }}
      pointerEvents="box-only"
      onPress={() => void onPress?.()}
      style={roomOf(children)}
    >
      {/* A card around it must not offer what a guest can't press. */}
      <CardContext value={undefined}>{children}</CardContext>
    </Pressable>
  );
};

const LoginGate = ({ children }: { children: ReactNode }) => <Gate onPress={useAuthModal().showModal}>{children}</Gate>;

const LoginIcon = () => {
  const { t } = useTranslation();
  const { colors } = useTheme();
  return (
    <IconButton
      icon={{ fontIconName: 'user', weight: 300 }}
      size={20}
      tintColor={colors.primaryColor}
      pressHandler={useAuthModal().showModal}
      accessibilityLabel={t('login:login')}
      hitSlop={6}
      touchableStyle={[styles.disc, { borderColor: colors.borderColor }]}
    />
  );
};

interface Props extends GuestAuthWrapperProps {
  children?: ReactNode;
}

/** Stands around what needs an account: a guest's touch there opens the login, or what else is asked for. */
export const GuestAuthWrapper = ({ actionOnGuestLogin = 'showAuthScreen', handledOnPressHandler, children }: Props) => {
  const isLoggedIn = useAppSelector(({ auth }: Partial<Pick<RootState, 'auth'>>) => auth?.isLoggedIn);
  if (isLoggedIn === true) return actionOnGuestLogin === 'unhide' ? null : children;
  if (isLoggedIn !== false) return children;
  switch (actionOnGuestLogin) {
    case 'showAuthScreen':
      return <LoginGate>{children}</LoginGate>;
    case 'showUserIconPressAuthScreen':
      return <LoginIcon />;
    case 'handled':
      return <Gate onPress={handledOnPressHandler}>{children}</Gate>;
    case 'hide':
      return null;
    default:
      return children;
  }
};

const styles = StyleSheet.create({
  disc: {
    width: 32,
    height: 32,
    borderRadius: 16,
    borderWidth: StyleSheet.hairlineWidth,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
});
