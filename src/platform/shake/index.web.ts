import { makeListeners } from '@/lib/listeners';
import { onAlt } from '../standIns/shortcut';

const listeners = makeListeners();

export const onShake = listeners.add;

/** As if the phone had been shaken. */
export const playShake = () => listeners.tell();

onAlt('S', playShake);
