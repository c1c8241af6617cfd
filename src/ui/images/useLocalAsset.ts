/*
 * Looks up a downloaded copy in an effect, and only where `sqliteApi` is enabled.
 */
import { useEffect, useState } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import { getFeatureParts } from '../featureParts';

/** The downloaded copy of a file, once one is found. */
export const useLocalAsset = (url: string | undefined): string | undefined => {
  const [found, setFound] = useState<{ url: string; copy?: string }>();
  useEffect(() => {
    if (!url || !getExternalCodeSetup().sqliteApi.enabled) return undefined;
    let isWanted = true;
    void getFeatureParts()
      .findLocalAsset(url)
      .then((copy) => copy && isWanted && setFound({ url, copy }));
    return () => {
      isWanted = false;
    };
  }, [url]);
  // For the first draw after `url` changes, `found` still holds the former address's copy, which
  // must not be given out.
  return found?.url === url ? found?.copy : undefined;
};
