import { useFocusEffect } from '@react-navigation/native';
import { useCallback, type ComponentProps, type ReactNode } from 'react';
import { KeyboardAvoidingView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getExternalCodeSetup } from '@/hooks';
import { useScreenProps, type ScreenInputs } from '@/navigation';
import { isIos } from '@/platform/os';
import { sourceFromConfigImage } from '@/store/config';
import { backButton } from '@/ui/buttons/backButton';
import { isColorDark, shadeColor } from '@/lib/colors';
import { isTabletOrIPad } from '@/ui/device';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { AppImage } from '@/ui/images';
import { StatusBarManager } from '@/ui/device/statusBar';
import { BARHEIGHT, correctBottomSafeArea, HEADERHEIGHT } from '@/ui/theme';

/** Login and registration have colours and a picture of their own. */
type Look = 'auth' | 'reg';

const pictures = { auth: 'login_background_img', reg: 'register_background_img' } as const;
const backgrounds = { auth: 'authBg', reg: 'regBg' } as const;

/** What is left free below the last button. */
export const useBottomPadding = () => {
  const { bottom } = useSafeAreaInsets();
  return Math.max(correctBottomSafeArea(bottom), 20);
};

const Background = ({ look, color }: { look: Look; color?: string }) => {
  const { config } = useScreenProps(['config']);
  const picture = sourceFromConfigImage(config[pictures[look]]);
  if (!picture) return null;
  // The site chose its texts to be read on the colour.
  const veil = { backgroundColor: shadeColor(color, 0.45) };
  return (
    <View style={StyleSheet.absoluteFill}>
      <AppImage source={picture} resizeMode="cover" style={StyleSheet.absoluteFill} />
      <View style={[StyleSheet.absoluteFill, veil]} />
    </View>
  );
};

/** iPhones draw the clock over the page. */
const useStatusBar = (backgroundColor: string) => {
  const { config, authModal } = useScreenProps(['config', 'authModal']);
  const isPage = isIos && !authModal;
  const { style } = getExternalCodeSetup().cssApi.auth;
  const isLight = style ? style === 'light-content' : isColorDark(backgroundColor);
  useFocusEffect(
    useCallback(() => {
      if (!isPage) return undefined;
      StatusBarManager.setBarStyle(isLight ? 'light-content' : 'dark-content');
      return () => StatusBarManager.setDefaultStyle(config);
    }, [isPage, isLight, config]),
  );
};

interface Props {
  look?: Look;
  /** In place of the look's own. */
  backgroundColor?: string;
  /** Given, it puts a way back at the top. */
  navigation?: ScreenInputs['navigation'];
  /** Where that way leads, if not simply back. */
  onBack?: () => void;
  /** Beside the way back. */
  headerTitle?: ReactNode;
  iconColor?: string;
  /** Of the content from both sides, on phones. */
  inset?: number;
  /** Stays below what scrolls, above the keyboard. */
  footer?: ReactNode;
  contentStyle?: StyleProp<ViewStyle>;
  scrollProps?: Pick<ComponentProps<typeof KeyboardAwareScrollContainer>, 'innerRef' | 'onScroll'>;
  children: ReactNode;
}

/** The page that login, sign-up and password forms stand on, as a screen of its own or in the login's sheet. */
export const AuthScreen = ({
  look = 'auth',
  inset = 30,
  navigation,
  footer,
  contentStyle,
  children,
  ...props
}: Props) => {
  const { colors, authModal } = useScreenProps(['colors', 'authModal']);
  const own = getExternalCodeSetup().cssApi.customColors[backgrounds[look]];
  const backgroundColor = own ?? props.backgroundColor ?? colors[backgrounds[look]] ?? colors.bodyBg;
  const headerColor = props.iconColor ?? colors[`${look}TextColor`];
  const paddingBottom = useBottomPadding();
  const { top } = useSafeAreaInsets();
  useStatusBar(backgroundColor);

  return (
    <KeyboardAvoidingView
      // Android's keyboard leaves the app the room above itself.
      behavior={isIos ? 'padding' : undefined}
      enabled={Boolean(footer)}
      // The login's sheet begins below the phone's status bar, while keyboards are measured from the top of the screen.
      keyboardVerticalOffset={authModal ? top : 0}
      style={[styles.screen, { backgroundColor }]}
    >
      <Background look={look} color={backgroundColor} />
      {authModal?.renderCloseButton()}
      {navigation && (
        <View style={[styles.header, { marginTop: authModal ? authModal.closeButtonTopOffset : BARHEIGHT }]}>
          {backButton({ navigation, headerColor, handlePressParam: props.onBack })}
          {props.headerTitle}
        </View>
      )}
      <KeyboardAwareScrollContainer
        {...props.scrollProps}
        showsVerticalScrollIndicator={false}
        // Above a footer, the view around has made room for the keyboard already.
        automaticallyAdjustKeyboardInsets={!footer}
        contentContainerStyle={[
          styles.content,
          {
            paddingTop: navigation || authModal ? 0 : BARHEIGHT,
            paddingHorizontal: isTabletOrIPad() ? 110 : inset,
            paddingBottom: footer ? 0 : paddingBottom,
          },
          contentStyle,
        ]}
      >
        {children}
      </KeyboardAwareScrollContainer>
      {footer}
    </KeyboardAvoidingView>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { height: HEADERHEIGHT, justifyContent: 'center' },
  content: { flexGrow: 1 },
});
