export interface VideoFrame {
  path: string;
  mime: 'image/png';
  width: number;
  height: number;
  /** The picture in base64, without a prefix. */
  base64: string;
}

/** A full frame of a phone's film would be a PNG of ten megabytes and more. */
export const LONGEST_SIDE = 1280;
