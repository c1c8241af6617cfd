import { useEffect } from 'react';
import { announce } from '@/platform/screenReader';

/** Some failures are drawn for a moment, until the first request begins. Nobody sees those, so nobody should hear them. */
const SEEN_AFTER = 100;

/** Has a screen reader say a text as soon as it is shown, and again when it changes. */
export const useSpoken = (text: string | null | undefined) =>
  useEffect(() => {
    if (!text) return undefined;
    const timer = setTimeout(announce, SEEN_AFTER, text);
    return () => clearTimeout(timer);
  }, [text]);
