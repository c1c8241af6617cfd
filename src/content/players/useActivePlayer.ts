import { useEffect, useEffectEvent, useId, useRef } from 'react';
import { useDispatch } from 'react-redux';
import type { Id } from '@/lib/id';
import { updateMediaActive } from '@/media/uploads/actions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useWhen } from '@/ui/react/useWhen';

/** One player plays at a time. `activate` says that this one has started; `onDisplaced` that another one has since. */
export function useActivePlayer(id: Id | undefined, onDisplaced: () => void) {
  const dispatch = useDispatch();
  const ownKey = useId();
  const key = id || ownKey;
  const isActive = useAppSelector(({ media }) => media.activePlayer === key);

  const wasActive = useRef(false);
  const displace = useEffectEvent(onDisplaced);
  useEffect(() => {
    if (wasActive.current && !isActive) displace();
    wasActive.current = isActive;
  }, [isActive]);

  return { key, isActive, activate: () => void dispatch(updateMediaActive(key)) };
}

/** One player plays at a time: for a player whose owner knows whether it plays. `pause` is called when another one starts. */
export function usePlaysAlone(isPlaying: boolean, pause: () => void) {
  const { activate } = useActivePlayer(undefined, () => isPlaying && pause());
  useWhen(isPlaying, activate);
}
