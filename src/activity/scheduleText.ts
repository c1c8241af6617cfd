import { getLocalizedDateFormatter, type DateInput } from '@/lib/dates';

type Language = string | null | undefined;

const write = (language: Language, date: DateInput, pattern: string) =>
  getLocalizedDateFormatter(language)(date, 'format', pattern);

/** A scheduled post's time travels through the app as this text, in local time: "December 20, 2026 7:16 PM". */
export const formatSchedule = (language: Language, date: DateInput) => write(language, date, 'LL LT');

const upTo = (length: number) => Array.from({ length }, (_, at) => at);

/**
 * The time that `formatSchedule` wrote. It looks for the day, then the time, that is written this way: that works in
 * every language without knowing its grammar.
 */
export function parseSchedule(language: Language, text: string): Date | undefined {
  const numbers = text.match(/\d+/g)?.map(Number) ?? [];
  const day = numbers
    .filter((year) => year > 999)
    .flatMap((year) => upTo(366).map((at) => new Date(year, 0, at + 1, 12)))
    .find((date) => text.startsWith(`${write(language, date, 'LL')} `));
  if (!day) return undefined;
  return numbers
    .filter((minute) => minute < 60)
    .flatMap((minute) =>
      upTo(24).map((hour) => new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute)),
    )
    .find((date) => formatSchedule(language, date) === text);
}
