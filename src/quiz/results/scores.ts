import type { QuizResult } from '@/api/records';

/** The site sends some numbers as texts, and leaves others out. */
export const numberOf = (value: unknown) => Number(value) || 0;

export const roundTo = (value: unknown, decimals: number) => Number(numberOf(value).toFixed(decimals));

export const percentText = (value: unknown, decimals = 0) => `${roundTo(value, decimals)}%`;

export const answersOf = (result: QuizResult) => Object.values(result.answers ?? {});

/** Cut, not rounded: 75% of 7 points are 5. */
export const passingPoints = ({ possible_points, passing_percentage }: QuizResult) =>
  Math.trunc(Math.round(numberOf(possible_points) * numberOf(passing_percentage)) / 100);
