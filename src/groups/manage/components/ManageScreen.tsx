/*
 * Provides the header and frame shared by the group management screens. The screen passes its
 * header props on to the header, which translates the titles and turns an optional action into a
 * button on the right. The header can also be used without the frame.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { builtKey } from '@/i18n';
import type { Navigation } from '@/navigation';
import { BackHeader } from '@/ui/header/BackHeader';
import { headerLinkColor } from '@/ui/header/headerLinkColor';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { useLook } from '@/ui/theme/look';

export interface HeaderAction {
  label: string;
  onPress: () => unknown;
  isFaded?: boolean;
  isLink?: boolean;
  /** Faded, and deaf to presses. */
  disabled?: boolean;
  /**
   * Adds a spinner and announces the busy state, but doesn't block presses; that takes `disabled`.
   */
  isBusy?: boolean;
}

/**
 * `isFaded` follows `disabled` unless it is given, so `disabled` has to be destructured before it.
 * Passing `isFaded` alone gives a button that looks faded but still responds.
 */
const HeaderButton = ({ label, onPress, disabled, isFaded = disabled, isLink, isBusy }: HeaderAction) => {
  const { colors } = useLook();
  return (
    <HeaderTextButton
      {...{ label, disabled, onPress }}
      accessibilityLabel={label}
      aria-busy={isBusy}
      activeOpacity={0.2}
      style={styles.button}
      textStyle={[isLink && { color: headerLinkColor(colors) }, isFaded && styles.faded]}
    >
      {isBusy && <ActivityIndicator size="small" color={colors.headerIconColor} />}
    </HeaderTextButton>
  );
};

interface HeaderProps {
  navigation: Navigation;
  /** Like `backLabel` a text's key, or a text of the site. */
  title: string;
  backLabel?: string;
  /**
   * Accepts false so that a caller can write a condition followed by `&&` and the action.
   */
  action?: HeaderAction | false;
}

export const ManageHeader = ({ navigation, title, backLabel, action }: HeaderProps) => {
  const { t } = useLook();
  return (
    <BackHeader
      navigation={navigation}
      title={t(builtKey(title))}
      backText={backLabel && t(builtKey(backLabel))}
      headerRight={action && <HeaderButton {...action} />}
    />
  );
};

/** The frame of the wizard's steps and of the screens behind "Manage". */
export const ManageScreen = ({ children, ...header }: HeaderProps & { children: ReactNode }) => {
  const { colors } = useLook();
  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <ManageHeader {...header} />
      {children}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  button: { gap: 6 },
  faded: { opacity: 0.45 },
});
