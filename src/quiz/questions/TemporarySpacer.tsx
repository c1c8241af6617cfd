import { useEffect, useState } from 'react';
import { View } from 'react-native';

/** A space that soon goes, which makes the scroll view around it measure its content once more. */
export function TemporarySpacer({ height = 1, timeout = 200 }) {
  const [hasPassed, setHasPassed] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setHasPassed(true), timeout);
    return () => clearTimeout(timer);
  }, [timeout]);
  return hasPassed ? null : <View style={{ height, width: '100%' }} />;
}
