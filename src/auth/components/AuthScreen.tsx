import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getExternalCodeSetup } from '@/hooks';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { sourceFromConfigImage } from '@/store/config';
import { backButton } from '@/ui/backButton';
import { isTabletOrIPad } from '@/ui/device';
import { AppImage } from '@/ui/images';
import { BARHEIGHT, correctBottomSafeArea, HEADERHEIGHT } from '@/ui/theme';

interface Props {
  /** Login and registration have colours and a picture of their own. */
  look?: 'auth' | 'reg';
  /** Of the screen, where it isn't the look's own. */
  backgroundColor?: string;
  /** Given, it puts a way back at the top. */
  navigation?: ScreenInputs['navigation'];
  /** Stays below what scrolls, above the keyboard. */
  footer?: ReactNode;
  contentStyle?: StyleProp<ViewStyle>;
  children: ReactNode;
}

const pictures = { auth: 'login_background_img', reg: 'register_background_img' } as const;
const colorNames = { auth: 'authBg', reg: 'regBg' } as const;

/** The page that login, sign-up and password screens stand on, as a screen of its own or in the login's sheet. */
export const AuthScreen = ({ look = 'auth', navigation, footer, contentStyle, children, ...props }: Props) => {
  const { colors, config, authModal } = useScreenProps(['colors', 'config', 'authModal']);
  const { bottom } = useSafeAreaInsets();
  const own = getExternalCodeSetup().cssApi.customColors[colorNames[look]];
  const backgroundColor = props.backgroundColor ?? own ?? colors[colorNames[look]] ?? colors.bodyBg;
  const picture = sourceFromConfigImage(config[pictures[look]]);
  const inset = isTabletOrIPad() ? 110 : 30;
  const paddingBottom = authModal?.bottomPaddingFix ?? Math.max(correctBottomSafeArea(bottom), 20);

  return (
    <View style={[styles.screen, { backgroundColor }]}>
      {picture && <AppImage source={picture} resizeMode="cover" style={StyleSheet.absoluteFill} />}
      {authModal?.renderCloseButton()}
      {navigation && (
        <View style={[styles.header, { marginTop: authModal ? authModal.closeButtonTopOffset : BARHEIGHT }]}>
          {backButton({ navigation, headerColor: colors[look === 'auth' ? 'authTextColor' : 'regTextColor'] })}
        </View>
      )}
      <ScrollView
        automaticallyAdjustKeyboardInsets
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        contentContainerStyle={[
          styles.content,
          { paddingHorizontal: inset, paddingBottom: footer ? 0 : paddingBottom },
          contentStyle,
        ]}
      >
        {children}
      </ScrollView>
      {footer && <View style={{ paddingHorizontal: 20, paddingBottom }}>{footer}</View>}
    </View>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { height: HEADERHEIGHT, justifyContent: 'center' },
  content: { flexGrow: 1 },
});
