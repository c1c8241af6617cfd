import { useEffect, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';

/** Lists and drawers stand still while the reaction picker is open; the picker tells when. */
export const useReactonsVisible = () => {
  const [reactonsState, setReactonsState] = useState(false);
  useEffect(() => {
    const subscription = DeviceEventEmitter.addListener('reactonsVisible', setReactonsState);
    return () => subscription.remove();
  }, []);
  return { reactonsState };
};
