import { useCallback, useState, type ComponentType } from 'react';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { getSiteId } from '@/store/slices/sites';
import { findLocalAsset } from './localAssets';

interface LocalAssets {
  siteId: Id;
  /** Looks for the downloaded copy of a file, which then arrives as `localAsset`. */
  fetchLocalAsset: (url: string) => Promise<void>;
  localAsset: string | null;
}

/** Lets a view of custom code show a file of a downloaded course. The app's own views call `useLocalAsset`. */
export function WithLocalAssets<Props extends object>(Component: ComponentType<Props & LocalAssets>) {
  function Wrapper(props: Props) {
    const siteId = useAppSelector(getSiteId);
    const [localAsset, setLocalAsset] = useState<string | null>(null);
    const fetchLocalAsset = useCallback(async (url: string) => {
      const copy = await findLocalAsset(url);
      if (copy) setLocalAsset(copy);
    }, []);
    return <Component {...{ siteId, fetchLocalAsset, localAsset }} {...props} />;
  }
  Wrapper.displayName = `WithLocalAssets(${Component.displayName || Component.name})`;
  return Wrapper;
}
