import { useMemo } from 'react';
import { useSelector } from 'react-redux';
import type { WithConfig } from '@/store/config';
import { formatDate } from '@/lib/dates';

/** Tells in the app's language how long ago something was. */
export const useFormatDate = () => {
  const language = useSelector(({ config }: WithConfig) => config.language);
  return useMemo(() => formatDate(language), [language]);
};
