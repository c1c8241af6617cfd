import { useEffect, useState } from 'react';
import { DeviceEventEmitter } from 'react-native';

/** Custom code listens to it under this spelling. */
export const REACTIONS_VISIBLE = 'reactonsVisible';

/** Lists and drawers stand still while the reaction picker is open; the picker tells when. */
export const useReactonsVisible = () => {
  const [reactonsState, setReactonsState] = useState(false);
  useEffect(() => {
    const subscription = DeviceEventEmitter.addListener(REACTIONS_VISIBLE, setReactonsState);
    return () => subscription.remove();
  }, []);
  return { reactonsState };
};
