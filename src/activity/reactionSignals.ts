import { DeviceEventEmitter } from 'react-native';
import { REACTIONS_VISIBLE } from '@/ui/react/useReactonsVisible';

export const CLEAR_REACTIONS = 'clearReactions';

/** The reaction picker tells the lists around it that it has opened or closed. */
export const setReactionVisibility = (visible: boolean) => DeviceEventEmitter.emit(REACTIONS_VISIBLE, visible);

/** Closes the reaction picker, wherever it is open. */
export const clearReactions = () => DeviceEventEmitter.emit(CLEAR_REACTIONS);
