/*
 * Fills its parent with a blur under a see-through tint, or with one solid colour once the system
 * reports reduced transparency.
 */
import { useEffect, useState } from 'react';
import { AccessibilityInfo, StyleSheet, View } from 'react-native';
import { AppBlurView } from '@/platform/blurView';
import { isColorDark } from '@/lib/colors';

const tints = { dark: 'rgba(20,20,20,0.8)', light: 'rgba(252,252,252,0.8)' };

const useReducedTransparency = () => {
  // Starts false, so the blur is drawn until the system has answered.
  const [isReduced, setIsReduced] = useState(false);
  useEffect(() => {
    // Browsers can't tell.
    void AccessibilityInfo.isReduceTransparencyEnabled?.().then(setIsReduced);
    const change = AccessibilityInfo.addEventListener('reduceTransparencyChanged', setIsReduced);
    return () => change?.remove();
  }, []);
  return isReduced;
};

/** Lets the page shine through a bar of this colour, unless the person wants no transparency. */
export const BlurLayer = ({ over }: { over?: string }) => {
  const isOpaque = useReducedTransparency();
  const isDark = isColorDark(over);
  // A dark bar keeps its own colour when opaque, while any other gets the light tint's near-white
  // without its transparency: 252 is fc in hex.
  const opaque = isDark ? over : '#fcfcfc';
  return (
    <View style={StyleSheet.absoluteFill}>
      {!isOpaque && <AppBlurView isDark={isDark} />}
      <View
        style={[StyleSheet.absoluteFill, { backgroundColor: isOpaque ? opaque : tints[isDark ? 'dark' : 'light'] }]}
      />
    </View>
  );
};
