/*
 * Fades a dark layer with an error text and one button in over the app. The button opens a first
 * alert that offers the reset, and agreeing there opens a second that asks for confirmation. Only
 * the "yes" of the second calls `onClearAppCache`; the other answers just close their alert. The
 * clearing itself is left to the caller, and the overlay has no state of its own for being closed,
 * so it stays until its parent removes it.
 */
import { useEffect, useState } from 'react';
import { Animated, Pressable, StyleSheet, Text, View } from 'react-native';
import { hasNativeDriver } from '@/platform/animation';
import { useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { Icon } from '@/ui/icons';
import type { InitialisationError } from '../startup/appInitialisation';

interface Props {
  message: InitialisationError;
  onClearAppCache: () => void;
}

/** Stands over an app that could not start, and offers to forget what the phone keeps of it. */
export const InitErrorOverlay = ({ onClearAppCache }: Props) => {
  const { t } = useTranslation('tqAppBuildTime');
  // The initialiser runs once, so the same animated value lasts through all renders. Made anew
  // each time, it would start at 0 again.
  const [opacity] = useState(() => new Animated.Value(0));
  // `start()` returns nothing, so the effect has no cleanup, and as `opacity` never changes it
  // runs once per mount.
  useEffect(
    () =>
      Animated.timing(opacity, {
        toValue: 1,
        duration: 300,
        // Progress is returned as it is, which makes the fade linear: after 150 of the 300 ms the
        // opacity is 0.5.
        easing: (value) => value,
        useNativeDriver: hasNativeDriver,
      }).start(),
    [opacity],
  );

  // "No" has no handler, since closing the alert is all it has to do.
  const confirmReset = () =>
    alert(t('tqAppBuildTime:resetAppCacheTitle'), t('tqAppBuildTime:resetAppCacheMessage'), [
      { text: t('tqAppBuildTime:no') },
      { text: t('tqAppBuildTime:yes'), style: 'destructive', onPress: onClearAppCache },
    ]);
  const offerReset = () =>
    alert(
      t('tqAppBuildTime:appInitializationErrroHeading'),
      t('tqAppBuildTime:appInitializationErrroTroubleshootMessage'),
      [
        { text: t('tqAppBuildTime:crashAlertCancelButton') },
        // The first alert has to be gone before the next one comes.
        { text: t('tqAppBuildTime:resetAppCacheButton'), onPress: () => setTimeout(confirmReset, 0) },
      ],
    );

  return (
    <Animated.View style={[styles.layer, { opacity }]}>
      <View style={styles.content}>
        <Icon icon={{ fontIconName: 'exclamation', weight: 100 }} tintColor="red" styles={styles.icon} />
        <Text style={styles.heading}>{t('tqAppBuildTime:appInitializationErrroHeading')}</Text>
        <Text style={styles.message}>{t('tqAppBuildTime:appInitializationErrroMessage')}</Text>
        <Pressable accessibilityRole="button" style={styles.button} onPress={offerReset}>
          <Text style={styles.buttonText}>{t('tqAppBuildTime:appInitializationErrroButtonText')}</Text>
        </Pressable>
      </View>
    </Animated.View>
  );
};

/**
 * The content is anchored by percentages and stacked at its lower edge. In a layer 800 high it
 * reaches from 160 to 720, and the button's margin ends at 720.
 */
const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: 90,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  content: {
    position: 'absolute',
    top: '20%',
    bottom: '10%',
    left: 0,
    right: 0,
    alignItems: 'center',
    justifyContent: 'flex-end',
  },
  icon: { width: 40, height: 40 },
  heading: { color: '#ffffff', fontSize: 18, fontWeight: 'bold' },
  message: { color: '#ffffff', fontSize: 15, marginTop: 10, marginHorizontal: '10%', textAlign: 'center' },
  button: {
    backgroundColor: '#E5E5E5',
    borderRadius: 10,
    marginVertical: 20,
    paddingHorizontal: 15,
    paddingVertical: 10,
    minHeight: 44,
    justifyContent: 'center',
  },
  buttonText: { color: '#007AFF', fontSize: 17, fontWeight: '600' },
});
