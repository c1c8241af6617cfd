import { createContext } from 'react';

/** Which record the row shows. Lists reuse a row for another record, which must not inherit what the last one did. */
export const ListRowContext = createContext<unknown>(undefined);
