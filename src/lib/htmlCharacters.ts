import { decodeHTMLStrict } from 'entities/decode';

/** A number that stands for no character stays as it was written. */
const characterOf = (reference: string) => decodeHTMLStrict(reference).replace('\ufffd', reference);

/** Decodes HTML character references, named and numeric. The name says the opposite; custom code knows it by it. */
export const encodeEnt = (text: string | null | undefined): string =>
  text ? text.replace(/&#?\w+;/g, characterOf) : '';
