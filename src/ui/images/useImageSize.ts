import { useEffect, useSyncExternalStore } from 'react';
import { makeListeners } from '@/lib/listeners';
import { makeLruCache } from '@/lib/lruCache';
import { measureImage, type ImageSize } from '@/platform/images';
import { loadableAddress } from '@/store/config';
import { siteHeaders, useSession } from './siteHeaders';
import { useLocalAsset } from './useLocalAsset';

/** Every face and thumbnail counts too: some eight for a post with photos. */
const MOST_KNOWN = 4000;
/** A row that scrolls back into view has its height at once. */
const known = makeLruCache<string, ImageSize>(MOST_KNOWN);
const news = makeListeners();

/** Android tells the size at which it has drawn a picture, which may be smaller than its own. */
export const noteImageSize = (uri: string, { width, height }: ImageSize) => {
  if (!width || !height || width <= (known.get(uri)?.width ?? 0)) return;
  known.set(uri, { width, height });
  news.tell();
};

/**
 * An image's size in pixels, once it is known. What `AppImage` draws tells it itself: it isn't fetched a second time. It
 * has to have some room until then, since phones load no picture that has none.
 */
export const useImageSize = (uri: string | undefined, isDrawnByAppImage = true): ImageSize | undefined => {
  const size = useSyncExternalStore(news.add, () => (uri ? known.get(uri) : undefined));
  const { siteUrl, token } = useSession();
  const unknown = size || isDrawnByAppImage ? undefined : uri;
  const copy = useLocalAsset(unknown);

  useEffect(() => {
    if (!unknown) return;
    const source = copy ?? loadableAddress(unknown, siteUrl);
    void measureImage(source, siteHeaders(source, { siteUrl, token })).then(
      (found) => found && noteImageSize(unknown, found),
    );
  }, [unknown, copy, siteUrl, token]);
  return size;
};
