/*
 * Tells the reader that the site is under maintenance and keeps asking the app to initialise again
 * for as long as the screen is mounted.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { sourceFromConfigImage } from '@/store/config';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { AppImage } from '@/ui/images';
import { useScreenProps } from '../screens/screenProps';
import { MessageScreen } from './MessageScreen';

/**
 * In milliseconds. The interval first fires after this time, not on mount, so retries come at 30,
 * 60 and 90 seconds.
 */
const PATIENCE = 30_000;

/** Starts the app anew every half minute, until the site is back. */
const useRetries = () => {
  const dispatch = useDispatch();
  useEffect(() => {
    const timer = setInterval(() => dispatch(makeAction(ActionTypes.APP_INITIALISATION_REQUESTED)), PATIENCE);
    // Without this the timer would outlive the screen and go on restarting an app that already
    // works.
    return () => clearInterval(timer);
  }, [dispatch]);
};

export const MaintenanceModeScreen = () => {
  const { t, global, colors, config, calcFontSize } = useScreenProps();
  useRetries();
  // If this comes out falsy, no picture is drawn and the message begins with its title.
  const logo = sourceFromConfigImage(config.login_logo);
  return (
    <MessageScreen
      header={<FakeHeader />}
      picture={logo && <AppImage source={logo} style={styles.logo} resizeMode="contain" />}
      title={t('empty:maintenanceModeTitle')}
      titleStyle={[global.heading, { fontSize: calcFontSize(27), color: colors.headingsColor }]}
      text={t('empty:appMaintenanceModeDesc')}
      textStyle={{ fontSize: calcFontSize(19), color: colors.textColor }}
    />
  );
};

const styles = StyleSheet.create({ logo: { width: 150, height: 100 } });
