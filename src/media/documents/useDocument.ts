import { useMemo } from 'react';
import { useAppSelector } from '@/store/react/useAppSelector';
import { documentToViewModel } from './viewModel';
import { getDocumentById } from './selectors';

/** The view model of a cached document or folder. */
export const useDocument = (cacheId: string) => {
  const record = useAppSelector((state) => getDocumentById(state)(cacheId));
  return useMemo(() => record && documentToViewModel(record), [record]);
};
