import { getLocalizedDateFormatter, type DateInput } from '@/lib/dates';

/** When a scheduled post goes out, in local time: "December 20, 2026 7:16 PM". */
export const formatSchedule = (language: string | null | undefined, date: DateInput) =>
  getLocalizedDateFormatter(language)(date, 'format', 'LL LT');
