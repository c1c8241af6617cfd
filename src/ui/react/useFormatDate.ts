import { useMemo } from 'react';
import type { WithConfig } from '@/store/config';
import { formatDate } from '@/lib/dates';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useMinuteOfReturn } from './useMinuteOfReturn';

/** Tells in the app's language how long ago something was. */
export const useFormatDate = () => {
  const language = useAppSelector(({ config }: WithConfig) => config.language);
  const minute = useMinuteOfReturn();
  // oxlint-disable-next-line react/exhaustive-deps -- a new function makes rows write their dates anew
  return useMemo(() => formatDate(language), [language, minute]);
};
