import { openFromMore } from './find.ts';
import type { Phone } from './phone.ts';

export const POND = 'A pond in one weekend';

export const row = ({ page }: Phone, title = POND) => page.getByRole('link', { name: title }).last();

/** The download button of a course's row, by what it says at the moment. */
export const control = (phone: Phone, name: string, title = POND) =>
  row(phone, title).getByRole('button', { name, exact: true });

export const openLibrary = (phone: Phone) => openFromMore(phone, 'My library');
