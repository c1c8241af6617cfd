import { Switch as PhoneSwitch, type SwitchProps } from 'react-native';
import { isAndroid } from '../os';

/** On a phone in dark mode, Android's own track is white, as the app's pages are. */
const trackOff = isAndroid ? { false: '#888' } : undefined;

/** React Native hands a switch's props to the native view as they are, and that knows no `aria-label`. */
export const Switch = ({ 'aria-label': label, trackColor, ...props }: SwitchProps) => (
  <PhoneSwitch accessibilityLabel={label} trackColor={{ ...trackOff, ...trackColor }} {...props} />
);
