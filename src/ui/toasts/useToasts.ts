import { useEffect, useEffectEvent, useRef } from 'react';
import { builtKey, useTranslation, type Translate } from '@/i18n';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { selectToastsState, type ToastRow } from './selectToastsState';

export type ToastKind = 'success' | 'error' | 'warning';

/** What slices keep of a failure whose reason nobody told. */
const NO_REASON = 'default';

const keyOf = (message: string) => builtKey(message.includes(':') ? message : `toasts:${message}`);

/** What is new in a row: an error before a success, and that before a warning. */
const findNews = (row: ToastRow, before: ToastRow | undefined): [ToastKind, string] | undefined => {
  for (const kind of ['error', 'success', 'warning'] as const) {
    const message = row[`${kind}Message`];
    if (message && message !== before?.[`${kind}Message`]) return [kind, message];
  }
  return undefined;
};

const textOf = (t: Translate, kind: ToastKind, message: string, { showDefaultMessage, args }: ToastRow) => {
  if (kind === 'success') return t([keyOf(message), builtKey(message)], args);
  return showDefaultMessage || message === NO_REASON ? t([keyOf(message), 'common:default'], args) : message;
};

/** Tells each outcome once, when it appears in the store. */
export const useToasts = (show: (kind: ToastKind, text: string) => void): void => {
  const rows = useAppSelector(selectToastsState);
  const isOnline = useOnline();
  const { t } = useTranslation();
  // A row that is away for a while is remembered: what it said before isn't new when it comes back.
  const known = useRef<Map<string, ToastRow>>(undefined);

  const tellNews = useEffectEvent((row: ToastRow) => {
    const [kind, message] = findNews(row, known.current?.get(row.id)) ?? [];
    if (kind && message && (isOnline || kind === 'success')) show(kind, textOf(t, kind, message, row));
  });
  useEffect(() => {
    const isFirst = !known.current;
    known.current ??= new Map();
    for (const row of rows) {
      if (!isFirst) tellNews(row);
      known.current.set(row.id, row);
    }
  }, [rows]);
};
