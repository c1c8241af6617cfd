/*
 * Moves something that slides through closed, open and closing, and calls its owner's callbacks on
 * the way. The returned functions only set state; the effect on the phase does the telling and
 * runs the timers, and its cleanup drops a timer that the next phase has overtaken.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';
import { useAside, type ToldOfScreens } from './aside';

export const OPENING = 400;
export const CLOSING = 350;

export interface Told extends ToldOfScreens {
  onOpen?: () => unknown;
  onOpened?: () => unknown;
  /** It starts to close, for whatever reason. */
  onClose?: () => unknown;
  onClosed?: () => unknown;
}

type Phase = 'closed' | 'open' | 'closing';

/** Whether something that slides in and out is there, with word of each step. */
export const usePhase = (told: Told) => {
  const [phase, setPhase] = useState<Phase>('closed');
  const [opening, setOpening] = useState<object>();
  const [steps] = useState(() => ({
    open: () => {
      setPhase('open');
      // A new object is never equal to the last, so opening what is already open still reaches
      // useAside as a change.
      setOpening({});
    },
    close: () => setPhase((last) => (last === 'open' ? 'closing' : last)),
  }));
  // Spread last, an onLeft in told replaces the closing given here.
  const isAside = useAside(phase === 'open', opening, { onLeft: steps.close, ...told });
  const tell = useEffectEvent((step: 'onOpen' | 'onOpened' | 'onClose' | 'onClosed') => void told[step]?.());

  useEffect(() => {
    if (phase === 'closed') return undefined;
    if (phase === 'open') {
      tell('onOpen');
      const opened = setTimeout(() => tell('onOpened'), OPENING);
      // Closed again within 400 ms, it never tells onOpened.
      return () => clearTimeout(opened);
    }
    Keyboard.dismiss();
    tell('onClose');
    const gone = setTimeout(() => setPhase((last) => (last === 'closing' ? 'closed' : last)), CLOSING);
    // Also when it is opened again meanwhile.
    return () => {
      clearTimeout(gone);
      tell('onClosed');
    };
  }, [phase]);

  return { isThere: phase !== 'closed', isOpen: phase === 'open' && !isAside, isAside, ...steps };
};
