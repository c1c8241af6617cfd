/*
 * Reduces a GIF from the service to an id, a title and two sizes each of its still and moving
 * picture.
 */
import type { GifRendition, ServiceGif } from '@/api/records';

interface Sizes {
  small: GifRendition;
  large: GifRendition;
}

export interface GifRecord {
  id: string;
  title: string;
  /** Still. */
  image: Sizes;
  gif: Sizes;
}

/** What the picker hands to a composer: the large renditions. */
export interface ChosenGif {
  gif: GifRendition;
  image: GifRendition;
}

/**
 * Throws for a GIF without `images`; the reducer counts on that to reject the page.
 */
export const toGifRecord = ({ id, title, images }: ServiceGif): GifRecord => ({
  id,
  title,
  image: { small: images.fixed_height_small_still, large: images.fixed_height_still },
  gif: { small: images.fixed_height_small, large: images.fixed_height },
});
