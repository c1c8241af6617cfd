import { View } from 'react-native';
import { useIsDue } from '@/ui/react/useIsDue';

/** A space that soon goes, which makes the scroll view around it measure its content once more. */
export function TemporarySpacer({ height = 1, timeout = 200 }) {
  const hasPassed = useIsDue(timeout);
  return hasPassed ? null : <View style={{ height, width: '100%' }} />;
}
