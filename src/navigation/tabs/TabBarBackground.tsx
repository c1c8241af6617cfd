import { useEffect, useState } from 'react';
import { AccessibilityInfo, StyleSheet, View, type ViewStyle } from 'react-native';
import { isColorDark } from '@/ui/colors';

const seen = { dark: 'rgba(20,20,20,0.72)', light: 'rgba(252,252,252,0.78)' };
const OPAQUE = '#fcfcfc';

// React Native has no such style; browsers blur what lies behind.
const blur = { backdropFilter: 'blur(25px)' } as ViewStyle;

/** Lets the page shine through the bar, unless the person wants no transparency. */
export const TabBarBackground = ({ over }: { over?: string }) => {
  const [isOpaque, setIsOpaque] = useState(false);
  useEffect(() => {
    // Browsers can't tell.
    void AccessibilityInfo.isReduceTransparencyEnabled?.().then(setIsOpaque);
    const change = AccessibilityInfo.addEventListener('reduceTransparencyChanged', setIsOpaque);
    return () => change?.remove();
  }, []);
  const color = seen[isColorDark(over) ? 'dark' : 'light'];
  return (
    <View
      style={[StyleSheet.absoluteFill, isOpaque ? { backgroundColor: OPAQUE } : { backgroundColor: color, ...blur }]}
    />
  );
};
