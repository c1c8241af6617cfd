import { createSelector } from 'reselect';
import { NO_INTERNET_ERROR_CODE } from '@/api';
import type { RootState } from '@/store/state';
import type { Toast, ToastRows } from './rows';

/** A toast by a name that stays its own, however many others come and go. */
export type ToastRow = Toast & { id: string };

type Build = (slice: unknown) => Record<string, Toast>;

const selectRowsOf = ([slice, build]: [string, Build]) =>
  createSelector([(state: RootState) => state[slice as keyof RootState]], (content): ToastRow[] =>
    Object.entries(build(content)).map(([name, toast]) => ({ ...toast, id: `${slice}.${name}` })),
  );

let select: ((state: RootState) => ToastRow[]) | undefined;

/** src/ui may not import features, so src/app hands in what they have to tell, in the order in which it is told. */
export const installToasts = (toasts: ToastRows) => {
  select = createSelector((Object.entries(toasts) as [string, Build][]).map(selectRowsOf), (...rows): ToastRow[] =>
    rows.flat().filter(({ errorMessage }) => errorMessage !== NO_INTERNET_ERROR_CODE),
  );
};

/** All that people should hear of, as the store knows it now. */
export const selectToastsState = (state: RootState): ToastRow[] => {
  if (!select) throw new Error('Toasts were asked for before src/app/store/toasts had run.');
  return select(state);
};
