import { Switch as PhoneSwitch, type SwitchProps } from 'react-native';

/** React Native hands a switch's props to the native view as they are, and that knows no `aria-label`. */
export const Switch = ({ 'aria-label': label, ...props }: SwitchProps) => (
  <PhoneSwitch accessibilityLabel={label} {...props} />
);
