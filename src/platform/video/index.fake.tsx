import { useImperativeHandle } from 'react';
import { View } from 'react-native';
import type { VideoProps } from './types';

/** What the app asked of its videos, as "seek 12", "enterFullscreen" or "exitFullscreen". */
export const videoCommands: string[] = [];

/** A video without a film. Tests read its props and send its events, as "load" or "progress", themselves. */
export function Video({ ref, ...props }: VideoProps) {
  useImperativeHandle(ref, () => ({
    seek: (seconds) => void videoCommands.push(`seek ${seconds}`),
    enterFullscreen: () => void videoCommands.push('enterFullscreen'),
    exitFullscreen: () => void videoCommands.push('exitFullscreen'),
  }));
  return <View testID="video" {...props} />;
}
