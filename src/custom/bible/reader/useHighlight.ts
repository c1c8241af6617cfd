/*
 * Turns the reader's route params into the verses to mark and their colour. A phase moves from
 * waiting to shown to expired: startHighlight makes the first step, and the timer set in the
 * effect makes the second. The highlight is still returned after that, in white.
 */
import { useEffect, useMemo, useState } from 'react';
import { bibleColors } from '../look/theme';
import type { ReaderRouteParams } from '../params';

const USUAL_DURATION = 60_000;

export interface Highlight {
  chapter: number;
  /** The first and last verse, both included. */
  from: number;
  to: number;
  color: string;
}

/** The verses at which the reader was opened. Their time runs from the moment they are shown, and only once. */
export function useHighlight(params: ReaderRouteParams) {
  const [phase, setPhase] = useState<'waiting' | 'shown' | 'expired'>('waiting');
  // Zero or NaN counts as no duration too, and gives the usual one minute.
  const duration = params.verseHighlightDuration || USUAL_DURATION;
  const isExpired = phase === 'expired';

  const highlight = useMemo((): Highlight | undefined => {
    const { chapter, verse_number, verseInRange, highlightVerseFrom, highlightVerseTo } = params;
    // Outside a range the one verse is both ends: verse 16 gives from 16 and to 16.
    const [from, to] = verseInRange ? [highlightVerseFrom, highlightVerseTo] : [verse_number, verse_number];
    if (!from) return undefined;
    return {
      chapter: Number(chapter),
      from,
      to: to || from,
      color: isExpired ? bibleColors.white : bibleColors.highlight,
    };
  }, [params, isExpired]);

  useEffect(() => {
    if (phase !== 'shown') return undefined;
    const timer = setTimeout(() => setPhase('expired'), duration);
    return () => clearTimeout(timer);
  }, [phase, duration]);

  const startHighlight = () => {
    if (highlight && phase === 'waiting') setPhase('shown');
  };
  return { highlight, startHighlight, wasShown: phase !== 'waiting' };
}
