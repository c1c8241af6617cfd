import type { SimpleLoadingState } from '@/store/lists';
import type { RootState } from '@/store/state';

export type Text = string | null | undefined | false;

/** What there is to say of one outcome. Errors are texts of the site's, unless the row is marked as translated. */
export interface Toast {
  errorMessage?: Text;
  successMessage?: Text;
  warningMessage?: Text;
  /** The error or warning is a key of translations. Successes always are. */
  showDefaultMessage?: boolean;
  args?: Record<string, string | undefined>;
}

export type Toasts = Record<string, Toast>;

/** A feature's slices, with a toast for each outcome that they keep. */
export type ToastRows = { [Slice in keyof RootState]?: (slice: RootState[Slice]) => Toasts };

export const failed = (error: unknown): Toast => ({ errorMessage: error as Text });

export const ended = (error: unknown, isDone: unknown, successKey: string): Toast => ({
  errorMessage: error as Text,
  successMessage: isDone ? successKey : undefined,
});

/** A request that the site has answered. */
export const answered = (request: Partial<SimpleLoadingState> | undefined, successKey: string): Toast =>
  ended(request?.error, request?.success, successKey);

interface WithMessage {
  errorMessage?: string | null;
}

export const failedLists = (lists: Record<string, WithMessage | undefined>): Toasts =>
  Object.fromEntries(Object.entries(lists).map(([filter, list]) => [filter, failed(list?.errorMessage)]));
