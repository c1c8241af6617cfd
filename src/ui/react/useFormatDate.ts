import { useMemo } from 'react';
import type { WithConfig } from '@/store/config';
import { formatDate } from '@/lib/dates';
import { useAppSelector } from '@/store/react/useAppSelector';

/** Tells in the app's language how long ago something was. */
export const useFormatDate = () => {
  const language = useAppSelector(({ config }: WithConfig) => config.language);
  return useMemo(() => formatDate(language), [language]);
};
