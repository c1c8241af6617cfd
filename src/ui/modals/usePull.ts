import { usePanGesture } from 'react-native-gesture-handler';
import { useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { CLOSING } from './usePhase';

const FLICK = 900;

export interface PullOptions {
  /** How far the sheet must be pulled to close. */
  threshold?: number;
  isEnabled: boolean;
  /** Only the top of the sheet can be pulled, where lists of its own scroll below. */
  isTopOnly: boolean;
  close: () => void;
}

const TOP = 64;

/** Pulls a sheet down with the finger, once what scrolls in it is at its top. */
export const usePull = ({ threshold = 60, isEnabled, isTopOnly, close }: PullOptions) => {
  const pulled = useSharedValue(0);
  const scrolled = useSharedValue(0);
  const start = useSharedValue(0);

  const pan = usePanGesture({
    enabled: isEnabled,
    activeOffsetY: 10,
    failOffsetX: [-20, 20],
    hitSlop: isTopOnly ? { top: 0, height: TOP } : undefined,
    onActivate: () => {
      start.value = 0;
    },
    onUpdate: ({ translationY }) => {
      if (scrolled.value > 0 && pulled.value === 0) start.value = translationY;
      pulled.value = Math.max(0, translationY - start.value);
    },
    onDeactivate: ({ velocityY }) => {
      if (pulled.value > threshold || (pulled.value > 0 && velocityY > FLICK)) scheduleOnRN(close);
      pulled.value = withTiming(0, { duration: CLOSING });
    },
  });
  return { pan, pulled, scrolled };
};

export type Pull = ReturnType<typeof usePull>;
