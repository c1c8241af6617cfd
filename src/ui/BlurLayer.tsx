import { useEffect, useState } from 'react';
import { AccessibilityInfo, StyleSheet, View, type ViewStyle } from 'react-native';
import { isColorDark } from './colors';

const tints = { dark: 'rgba(20,20,20,0.86)', light: 'rgba(252,252,252,0.86)' };

// React Native has no such style; browsers blur what lies behind.
const blur = { backdropFilter: 'blur(20px)' } as ViewStyle;

const useReducedTransparency = () => {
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
  const opaque = isDark ? over : '#fcfcfc';
  return (
    <View
      style={[
        StyleSheet.absoluteFill,
        isOpaque ? { backgroundColor: opaque } : { backgroundColor: tints[isDark ? 'dark' : 'light'], ...blur },
      ]}
    />
  );
};
