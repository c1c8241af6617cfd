import { getLocalizedDateFormatter, type DateInput } from '@/lib/dates';

type Language = string | null | undefined;

const write = (language: Language, date: DateInput, pattern: string) =>
  getLocalizedDateFormatter(language)(date, 'format', pattern);

/** A scheduled post's time travels through the app as this text, in local time: "December 20, 2026 7:16 PM". */
export const formatSchedule = (language: Language, date: DateInput) => write(language, date, 'LL LT');

/** What was chosen last. When summer time ends, two hours are written alike. */
let chosen: { text: string; time: Date } | undefined;

/** Writes a time that the member has chosen, and remembers it: the text alone doesn't tell it exactly. */
export function writeSchedule(language: Language, time: Date) {
  chosen = { text: formatSchedule(language, time), time };
  return chosen.text;
}

const upTo = (length: number) => Array.from({ length }, (_, at) => at);

/**
 * The time that such a text names; custom code may have written it. It looks for the day, then the time, that is written
 * this way: that works in every language without knowing its grammar.
 */
export function readSchedule(language: Language, text: string): Date | undefined {
  if (chosen?.text === text) return chosen.time;
  const numbers = text.match(/\d+/g)?.map(Number) ?? [];
  const day = numbers
    .filter((year) => year > 999)
    .flatMap((year) => upTo(366).map((at) => new Date(year, 0, at + 1, 12)))
    .find((date) => text.startsWith(`${write(language, date, 'LL')} `));
  const time =
    day &&
    numbers
      .filter((minute) => minute < 60)
      .flatMap((minute) =>
        upTo(24).map((hour) => new Date(day.getFullYear(), day.getMonth(), day.getDate(), hour, minute)),
      )
      .find((date) => formatSchedule(language, date) === text);
  // A time with its zone, as in "2026-12-20T14:16:00Z", will do as well.
  const other = time ?? new Date(text);
  return Number.isNaN(other.getTime()) ? undefined : other;
}
