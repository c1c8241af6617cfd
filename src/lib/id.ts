/** The site and its links send an id sometimes as a number, sometimes as the same number in a string. */
export type Id = string | number;

export const isSameId = (one: Id | null | undefined, other: Id | null | undefined): boolean =>
  one !== undefined && one !== null && String(one) === String(other);
