/*
 * Shows progress as a filled box inside a track, and passes all props on to `HookComponent`, so a
 * custom bar gets the extra ones as well.
 */
import { View, type StyleProp, type ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';

interface Props {
  /** In percent. */
  progress: number;
  width: number;
  height: number;
  color?: string;
  unfilledColor?: string;
  style?: StyleProp<ViewStyle>;
  /** For a customer's own bar. */
  [input: string]: unknown;
}

/**
 * A track 200 wide at 25 percent is filled for 50. Nothing limits the fill, so callers keep
 * `progress` between 0 and 100.
 */
const DefaultBar = ({ progress, width, height, color, unfilledColor, style }: Props) => (
  <View
    accessible
    role="progressbar"
    aria-valuenow={progress}
    aria-valuemin={0}
    aria-valuemax={100}
    style={[{ width, height, backgroundColor: unfilledColor }, style]}
  >
    <View style={{ width: (width * progress) / 100, height, backgroundColor: color }} />
  </View>
);

export const ProgressBar = (props: Props) => (
  <HookComponent Default={DefaultBar} Custom={getExternalCodeSetup().screenHooksApi.ProgressBarComponent} {...props} />
);
