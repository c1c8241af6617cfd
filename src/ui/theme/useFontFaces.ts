import { useEffect, useState } from 'react';
import { registerBundledFont } from '@/platform/fonts';

/** Font files of the app, by the family names under which styles ask for them. */
export type FontFaces = Readonly<Record<string, number>>;

const settled = new WeakSet<FontFaces>();

/**
 * Loads faces when a view first needs them; `faces` is a constant. Draw their texts only once this is true: a phone
 * doesn't set a text anew when its font arrives. A face that fails to load is left to the phone's own font.
 */
export function useFontFaces(faces: FontFaces): boolean {
  const [isReady, setReady] = useState(() => settled.has(faces));
  useEffect(() => {
    if (isReady) return;
    const loading = Object.entries(faces).map(([family, file]) => registerBundledFont(family, file));
    void Promise.allSettled(loading).then(() => {
      settled.add(faces);
      setReady(true);
    });
  }, [faces, isReady]);
  return isReady;
}
