import type { Ref } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface VideoSource {
  /** On a server or on the phone. */
  uri: string;
  headers?: Record<string, string>;
  /** Keeps what was loaded, so that a loop doesn't load it again and again. */
  useCaching?: boolean;
}

export interface VideoHandle {
  seek(seconds: number): void;
  /** The system's own presentation, with its own controls. */
  enterFullscreen(): void;
  exitFullscreen(): void;
}

/** All times are seconds. */
export interface VideoProps {
  source: VideoSource;
  ref?: Ref<VideoHandle>;
  paused?: boolean;
  muted?: boolean;
  volume?: number;
  rate?: number;
  loop?: boolean;
  /** There is nothing to see. Phones pause what they draw when the app is left, while sound alone goes on. */
  isSound?: boolean;
  resizeMode?: 'contain' | 'cover';
  /** Shown until the video first plays. */
  poster?: string;
  style?: StyleProp<ViewStyle>;
  /** A sound file has no width or height. */
  onLoad?: (video: { duration: number; width: number; height: number }) => void;
  /** The time between two calls of `onProgress`; half a second unless given. */
  progressInterval?: number;
  /** Only while it plays. */
  onProgress?: (progress: { currentTime: number; duration: number }) => void;
  /** Also when the system starts or pauses it, as for a call. Waiting for data is no pause. */
  onPausedChange?: (paused: boolean) => void;
  onEnd?: () => void;
  onError?: (message: string) => void;
}

export const PROGRESS_SECONDS = 0.5;
