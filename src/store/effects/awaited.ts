import { EMPTY } from 'rxjs';
import type { Epic } from './epic';

/** Effect handlers that are not built yet. Their keys exist already, so that custom code can wrap them. */
export const awaited = (names: string): Record<string, Epic> =>
  Object.fromEntries(
    names
      .trim()
      .split(/\s+/)
      .map((name) => [name, () => EMPTY]),
  );
