import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard } from 'react-native';

export const OPENING = 400;
export const CLOSING = 350;

export interface Told {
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
  const tell = useEffectEvent((step: keyof Told) => void told[step]?.());

  useEffect(() => {
    if (phase === 'closed') return undefined;
    if (phase === 'open') {
      tell('onOpen');
      const opened = setTimeout(() => tell('onOpened'), OPENING);
      return () => clearTimeout(opened);
    }
    Keyboard.dismiss();
    tell('onClose');
    const gone = setTimeout(() => setPhase('closed'), CLOSING);
    // Also when it is opened again meanwhile.
    return () => {
      clearTimeout(gone);
      tell('onClosed');
    };
  }, [phase]);

  const [steps] = useState(() => ({
    open: () => setPhase('open'),
    close: () => setPhase((last) => (last === 'open' ? 'closing' : last)),
  }));
  return { isThere: phase !== 'closed', isOpen: phase === 'open', ...steps };
};
