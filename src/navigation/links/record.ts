/** The site may leave the list out, or send an empty one. */
export const firstOf = <Item>(items: readonly Item[] | null | undefined): Item | undefined =>
  Array.isArray(items) ? items[0] : undefined;
