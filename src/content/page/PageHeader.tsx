/*
 * Draws the bar above a web page: a way back or the drawer at the left, the title, and buttons to
 * open the page elsewhere or share it. What is shown follows from which props are given, while the
 * page's owner does the sharing and going back. In the login sheet the bar also makes room for the
 * sheet's close button.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { DrawerButton, openLinkUrl, useScreenProps, type Navigation } from '@/navigation';
import { select } from '@/platform/os';
import { isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { showMultisiteMenu } from '@/store/slices/sites';
import { backButton } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { IconButton } from '@/ui/icons';
import { HEADERHEIGHT, useTheme } from '@/ui/theme';
import { PageTitle, TITLE_WIDTH } from './PageTitle';

interface Props {
  navigation: Navigation;
  title?: string;
  /** None on the first page of a tab. */
  onBack?: () => void;
  /** What the globe opens; without it there is no globe. */
  externalUrl?: string;
  isLoadingLink: boolean;
  /**
   * Without it there is no share button.
   */
  onShare?: () => void;
  isSharing: boolean;
}

export function PageHeader({ navigation, title, onBack, externalUrl, isLoadingLink, onShare, isSharing }: Props) {
  const { t } = useTranslation();
  const { global, colors } = useTheme();
  const { authModal } = useScreenProps(['authModal']);
  // The drawer button appears only where the menu of sites is shown, and only when there is
  // nothing to go back to.
  const hasDrawer = useAppSelector((state) => showMultisiteMenu(isFeatureEnabled(state)));
  const tintColor = colors.headerIconColor;
  // Height and top padding both grow by this, so the buttons keep the full `HEADERHEIGHT` below
  // it. With an offset of 10 the bar is 10 higher and its content starts 10 lower.
  const offset: number = authModal?.closeButtonTopOffset ?? 0;
  const button = { size: 24, tintColor, hitSlop: 10, rtlStyleFix: 'handled' };

  // `onBack` is handed to the button as its press handler, so a press can step back through the
  // pages instead of leaving the screen.
  const left = onBack
    ? backButton({ navigation, colors, headerColor: tintColor, handlePressParam: onBack })
    : hasDrawer && <DrawerButton navigation={navigation} colors={colors} />;
  // While a link is loading, a spinner takes this place, even if there is no globe.
  const globe = externalUrl !== undefined && (
    <IconButton
      {...button}
      icon={{ fontIconName: 'globe-alt', weight: 400 }}
      accessibilityLabel={t('common:openInBrowser')}
      pressHandler={() => openLinkUrl(externalUrl)}
    />
  );
  return (
    <View>
      <FakeHeader
        headerBgColor={colors.headerBg}
        style={[global.bottomBorder, authModal && { height: HEADERHEIGHT + offset, paddingTop: offset }]}
        headerLeft={left}
        headerTitle={<PageTitle title={title} />}
        titleStyle={styles.title}
        headerRightAuthWrapperProps={{ actionOnGuestLogin: 'showAlways' }}
        headerRight={
          <View style={[styles.buttons, authModal && styles.besideClose]}>
            {isLoadingLink ? <ActivityIndicator color={tintColor} /> : globe}
            {onShare && (
              <IconButton
                {...button}
                icon={{ fontIconName: 'share', weight: 400 }}
                accessibilityLabel={t('common:share')}
                loading={isSharing}
                pressHandler={onShare}
              />
            )}
          </View>
        }
      />
      {authModal?.renderCloseButton?.(styles.close)}
    </View>
  );
}

/**
 * `besideClose` moves the buttons inwards, because the close button is laid over the same corner.
 */
const styles = StyleSheet.create({
  title: { maxWidth: TITLE_WIDTH },
  buttons: { flexDirection: 'row', alignItems: 'center', gap: 4 },
  besideClose: { marginEnd: 38 },
  close: { top: select({ ios: 12, android: 20 }), end: 18, backgroundColor: '#00000054' },
});
