import { twoDigits } from '@/lib/clockTimes';
import { getLocalizedDateFormatter } from '@/lib/dates';
import { isLanguageRTL } from '@/lib/languages';
import type { DateOptions } from './viewModel';

/** As sites know them, in whatever language the app is. */
const months = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

/** How fields write a date: with slashes in languages that are written from right to left. */
export const dateFormatOf = (language?: string) => (isLanguageRTL(language) ? 'DD/MM/YYYY' : 'DD MMMM YYYY');

/** "05 March 1990" or "05/03/1990", whichever the app's language takes. */
export const dateToText = (date: Date, language?: string): string => {
  const day = twoDigits(date.getDate());
  const month = date.getMonth();
  const year = String(date.getFullYear()).padStart(4, '0');
  return isLanguageRTL(language) ? [day, twoDigits(month + 1), year].join('/') : [day, months[month], year].join(' ');
};

/** How a month may be written: in English and in the app's language, long and short. */
const namesOfMonth = (name: string, at: number) => {
  const write = getLocalizedDateFormatter(undefined);
  const written = ['MMMM', 'MMM'].map((pattern) => write(new Date(2000, at, 1), 'format', pattern));
  return [name, name.slice(0, 3), ...written].map((each) => ({ at, name: each.toLowerCase().replace(/\.$/, '') }));
};

/** "5 mars 1990" and "5 Mar 1990" become "5 3 1990". The longest name is the right one: "mar" also begins "marzo". */
export const withMonthNumber = (text: string) => {
  const written = text.toLowerCase();
  const [month] = months
    .flatMap(namesOfMonth)
    .filter(({ name }) => written.includes(name))
    .sort((one, other) => other.name.length - one.name.length);
  return month ? written.replace(month.name, String(month.at + 1)) : text;
};

/** The day, the English name of the month and the year of such a text. */
export const datePartsOf = (text: string | undefined): [day: string, month: string, year: string] | undefined => {
  const [day, month = '', year, ...others] = withMonthNumber(text ?? '').split(/[ /]/);
  const name = months[Number(month) - 1];
  return day && name && year && !others.length ? [day, name, year] : undefined;
};

export const textToDate = (text: string | undefined): Date | undefined => {
  const parts = datePartsOf(text);
  return parts && new Date(Number(parts[2]), months.indexOf(parts[1]), Number(parts[0]));
};

/** Between which days a date lies, from the first day of the earliest year to the last one of the latest. */
export const getMinMaxDateSelection = (options: DateOptions | undefined) => {
  const years = (options?.year ?? []).map(({ name }) => Number(name)).filter(Boolean);
  const [latest, earliest] = [years[0], years.at(-1)];
  return {
    minDate: earliest ? new Date(earliest, 0, 1) : undefined,
    maxDate: latest ? new Date(latest, 11, 31) : undefined,
  };
};
