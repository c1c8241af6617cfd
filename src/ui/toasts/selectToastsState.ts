import { createSelector } from 'reselect';
import type { RootState } from '@/store/state';
import { toastRows, type Toast } from './toastRows';

/** The client's code for a request without a network, which the app shows elsewhere. */
const NO_CONNECTION = 'no_connection';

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
  (...rows): ToastRow[] => rows.flat().filter(({ errorMessage }) => errorMessage !== NO_CONNECTION),
);
