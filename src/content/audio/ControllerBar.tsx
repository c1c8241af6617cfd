/*
 * Draws the audio player's bar, whose logo button switches between the slider with its play button
 * and a menu. Whether the menu is open is local state, while the track and the playing state come
 * from the store. Commands go straight to TrackPlayer, whose events then update the store and so
 * the button. Custom code may replace the logo and the menu.
 */
import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { use, useState } from 'react';
import { Image, Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { useTranslation } from '@/i18n';
import { isIos } from '@/platform/os';
import { sourceFromConfigImage } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { DebouncedTouchable } from '@/ui/buttons/DebouncedTouchable';
import { Icon } from '@/ui/icons';
import { useTheme } from '@/ui/theme';
import { isPlaying, trackPlayerToggleMiniController } from './actions';
import { ProgressSlider } from './ProgressSlider';
import { TrackPlayer } from './TrackPlayer';

const Logo = () => (
  <Image source={sourceFromConfigImage({ staticName: 'small-logo.png' })} resizeMode="contain" style={styles.logo} />
);

function PlayButton() {
  const { t } = useTranslation();
  // The one word serves as translation key, icon name and name of the TrackPlayer method, so it
  // must exist in all three. Any state other than playing, null included, offers 'play'.
  const command = useAppSelector(({ trackPlayer }) => (isPlaying(trackPlayer.state) ? 'pause' : 'play'));
  return (
    <Pressable role="button" aria-label={t(`player:${command}`)} onPress={TrackPlayer[command]} style={styles.button}>
      <Icon icon={{ fontIconName: command, weight: 200 }} size={30} tintColor="#fff" rtlStyleFix="handled" />
    </Pressable>
  );
}

function Menu({ toggleMenu }: { toggleMenu: () => void }) {
  const { t } = useTranslation();
  const { global } = useTheme();
  const dispatch = useDispatch();
  const config = useAppSelector((state) => state.config);
  const currentTrackId = useAppSelector(({ trackPlayer }) => trackPlayer.currentTrackId);
  const CustomMenu = getExternalCodeSetup().trackPlayerApi.miniControllerMenuRenderer;

  // toggleMenu flips the state, which closes the menu here because Menu is mounted only while it
  // is open. The bar then stays away until the player next reports that it is playing.
  const hide = () => {
    toggleMenu();
    dispatch(trackPlayerToggleMiniController(false));
  };
  // Only a custom menu receives this. The bar is hidden without waiting for the pause to finish.
  const closePlayer = () => {
    void TrackPlayer.pause();
    hide();
  };
  if (CustomMenu) return <HookComponent Custom={CustomMenu} {...{ config, toggleMenu, closePlayer, currentTrackId }} />;
  // The app's own menu closes the bar only: the track plays on.
  return (
    <DebouncedTouchable onPress={hide} style={styles.cell}>
      <Text style={[global.text, styles.cellText]}>{t('player:close')}</Text>
    </DebouncedTouchable>
  );
}

export default function ControllerBar() {
  const { t } = useTranslation();
  const [isMenuShown, setMenuShown] = useState(false);
  const toggleMenu = () => setMenuShown((isShown) => !isShown);
  const { bottom } = useSafeAreaInsets();
  // The context is undefined outside a tab navigator. There the bar pads itself by the safe area's
  // inset: with an inset of 34 its ground is 109 high. Within tabs iOS lifts it by the tab bar's
  // height, and Android gets false, which a style list ignores.
  const tabBarHeight = use(BottomTabBarHeightContext);
  // On iOS the tab bar lies over the screen, whose content ends that much higher.
  const place = tabBarHeight === undefined ? { paddingBottom: bottom } : isIos && { bottom: tabBarHeight };

  return (
    <View style={[styles.ground, place]}>
      <View style={styles.bar}>
        <DebouncedTouchable aria-label={t('player:menu')} onPress={toggleMenu} style={styles.button}>
          <HookComponent Default={Logo} Custom={getExternalCodeSetup().trackPlayerApi.controllerIconRenderer} />
        </DebouncedTouchable>
        {isMenuShown ? (
          <Menu toggleMenu={toggleMenu} />
        ) : (
          <>
            <ProgressSlider />
            <PlayButton />
          </>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Lists have a layer of their own.
  ground: { zIndex: 1, backgroundColor: '#1c1c1e' },
  bar: { height: 75, flexDirection: 'row', alignItems: 'center', paddingHorizontal: 8 },
  button: { width: 50, height: 50, alignItems: 'center', justifyContent: 'center' },
  logo: { width: 30, height: 30 },
  cell: { flex: 1, alignSelf: 'stretch', justifyContent: 'center', paddingHorizontal: 10 },
  cellText: { color: '#fff' },
});
