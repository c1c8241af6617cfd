import { useEffect } from 'react';
import { announce } from '@/platform/screenReader';

/** Has a screen reader say a text as soon as it is shown, and again when it changes. */
export const useSpoken = (text: string | null | undefined) =>
  useEffect(() => {
    if (text) announce(text);
  }, [text]);
