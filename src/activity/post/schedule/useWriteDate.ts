import { getLocalizedDateFormatter } from '@/lib/dates';
import { useAppSelector } from '@/store/react/useAppSelector';

/** Writes a date in the phone's time and the app's language. */
export function useWriteDate() {
  const language = useAppSelector(({ config }) => config.language);
  return (date: Date, pattern: string) => getLocalizedDateFormatter(language)(date, 'format', pattern);
}
