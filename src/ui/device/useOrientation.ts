/*
 * Holds the phone's orientation as state, updates it from the platform's events and hands out the
 * locking functions beside it. Only PORTRAIT and LANDSCAPE occur here.
 */
import { useEffect, useState } from 'react';
import { onOrientationChange } from '@/platform/screen';
import { isInPortraitMode, lockToPortraitOrientation, Orientations, unlockAllOrientations } from './index';

const nameOf = (isPortrait: boolean) => (isPortrait ? Orientations.PORTRAIT : Orientations.LANDSCAPE);

/** How the phone is held, and the means to fix that. */
export const useOrientation = (isPortraitAtStart?: boolean) => {
  // An explicit false is kept and means landscape; only a missing value leads to measuring the
  // screen.
  const [orientation, setOrientation] = useState(() => nameOf(isPortraitAtStart ?? isInPortraitMode()));
  useEffect(() => onOrientationChange((now) => setOrientation(nameOf(now === 'portrait'))), []);
  return { orientation, lockToPortraitOrientation, unlockAllOrientations };
};
