/**
 * Patterns for numbers, e-mail addresses and web addresses, the longer ones put together from
 * named parts. The first two must match the whole text, while `urlRegex` finds an address within
 * one. None has the global flag, so no call depends on the one before.
 */
export const numberRegex = /^\d+$/;

const plainName = '[^<>()[\\]\\\\.,;:\\s@"]+';
const domain = '(\\[\\d{1,3}(\\.\\d{1,3}){3}\\]|([a-z\\d-]+\\.)+[a-z]{2,})';
export const emailRegex = new RegExp(`^(${plainName}(\\.${plainName})*|".+")@${domain}$`, 'i');

export const validateEmail = (value: unknown): boolean => emailRegex.test(String(value));
export const isEmailValid = (text: string): boolean => emailRegex.test(text);

/**
 * The limit of 99 keeps a long run without "@" from being scanned to its end at each start.
 */
const userInfo = '[-;:&=+$,\\w]{1,99}@';
const host = '[a-z\\d.-]+';
const path = '(/[+~%/.\\w-]*)?\\??[-+=&;%@.\\w]*#?[.!/\\\\\\w]*';
/** A web address anywhere in a text. */
export const urlRegex = new RegExp(
  `([a-z]{3,9}:(//)?(${userInfo})?${host}|(www\\.|${userInfo})${host})(${path})?`,
  'i',
);
