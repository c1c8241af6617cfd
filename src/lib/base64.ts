/** Base64 of a text whose characters each stand for one byte; any other one is an error. */
export const btoa = (text = ''): string => globalThis.btoa(text);

/** Takes what links make of such a text: without its padding, with blanks and line breaks in it. */
export const atob = (text = ''): string => {
  const digits = text.replace(/[^A-Za-z\d+/]/g, '');
  // A single last digit is less than a byte.
  return globalThis.atob(digits.length % 4 === 1 ? digits.slice(0, -1) : digits);
};
