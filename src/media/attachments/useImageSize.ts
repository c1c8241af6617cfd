/*
 * Gives an image's size from the hook's own state or from a cache shared by the whole module, and
 * measures the image only if neither has it. What is found goes to both, so other users of the
 * same address can skip the measuring.
 */
import { useEffect, useState } from 'react';
import { makeLruCache } from '@/lib/lruCache';
import { measureImage, type ImageSize } from '@/platform/images';
import { siteHeaders, useLocalAsset, useSession } from '@/ui/images';

const MOST_KNOWN = 500;
/** A row that scrolls back into view has its height at once. */
const known = makeLruCache<string, ImageSize>(MOST_KNOWN);

/** An image's size in pixels, once it is known. */
export const useImageSize = (uri: string | undefined): ImageSize | undefined => {
  const { siteUrl, token } = useSession();
  const [measured, setMeasured] = useState<{ uri: string; size: ImageSize }>();
  // The state counts only for the address it was measured for, so a reused row doesn't take over
  // its former image's size.
  const size = measured && measured.uri === uri ? measured.size : known.get(uri ?? '');
  const isKnown = size !== undefined;
  const copy = useLocalAsset(isKnown ? undefined : uri);

  useEffect(() => {
    if (!uri || isKnown) return undefined;
    let isCurrent = true;
    void measureImage(copy ?? uri, siteHeaders(copy ?? uri, { siteUrl, token })).then((found) => {
      // A missing or zero size is not kept, which also spares callers a division by zero.
      if (!found?.width || !found.height) return;
      // Cached even if the row has gone or changed its image meanwhile; only the state update
      // depends on `isCurrent`.
      known.set(uri, found);
      if (isCurrent) setMeasured({ uri, size: found });
    });
    return () => {
      isCurrent = false;
    };
  }, [uri, copy, isKnown, siteUrl, token]);
  return size;
};
