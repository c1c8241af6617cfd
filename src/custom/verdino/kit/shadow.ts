import type { ViewStyle } from 'react-native';
import { isAndroid } from '@/kit';
import type { Numeric } from '../types';
import { hex2rgb, numberOr } from './utils';

/** A setting of 0 counts as not set. */
export const nonZeroOr = (value: Numeric | undefined, fallback: number) => numberOr(value, 0) || fallback;

/** A card's shadow, which on Android follows from its elevation alone. */
export const shadow = (color: string, down: number, radius: number, opacity: number, elevation: number): ViewStyle =>
  isAndroid ? { elevation } : { boxShadow: `0 ${down}px ${radius * 2}px ${hex2rgb(color, opacity)}` };
