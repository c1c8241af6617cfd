import { PixelRatio } from 'react-native';

/** The height of a 16:9 picture of that width, on a whole pixel of the screen. */
export const heightOf16By9 = (width: number): number => PixelRatio.roundToNearestPixel((width * 9) / 16);
