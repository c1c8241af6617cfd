import { lazy, Suspense } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import { useAppSelector } from '@/store/react/useAppSelector';

const ControllerBar = lazy(() => import('./ControllerBar'));

/** The audio player's bar at the bottom of a screen, once something has played. */
export function MiniController() {
  const isVisible = useAppSelector(({ trackPlayer }) => trackPlayer.miniControllerVisible);
  if (!isVisible || !getExternalCodeSetup().trackPlayerApi.showAcrossScreens) return null;
  return (
    <Suspense>
      <ControllerBar />
    </Suspense>
  );
}
