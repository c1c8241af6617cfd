import { createSelector } from 'reselect';
import { NO_INTERNET_ERROR_CODE } from '@/api';
import type { RootState } from '@/store/state';
import { toastRows, type Toast } from './toastRows';

/** A toast by a name that stays its own, however many others come and go. */
export type ToastRow = Toast & { id: string };

type Build = (slice: unknown) => Record<string, Toast>;

const selectRowsOf = ([slice, build]: [string, Build]) =>
  createSelector([(state: RootState) => state[slice as keyof RootState]], (content): ToastRow[] =>
    Object.entries(build(content)).map(([name, toast]) => ({ ...toast, id: `${slice}.${name}` })),
  );

/** All that people should hear of, as the store knows it now. */
export const selectToastsState = createSelector(
  (Object.entries(toastRows) as [string, Build][]).map(selectRowsOf),
  (...rows): ToastRow[] => rows.flat().filter(({ errorMessage }) => errorMessage !== NO_INTERNET_ERROR_CODE),
);
