import { View, type ViewProps } from 'react-native';
import { isIos } from '@/platform/os';
import { BlurLayer } from '../overlays/BlurLayer';

/** On iOS what lies behind shines through; Android draws a plain view. */
export const AppBlurView = ({ children, ...view }: ViewProps) => (
  <View {...view}>
    {isIos && <BlurLayer over="#fcfcfc" />}
    {children}
  </View>
);
