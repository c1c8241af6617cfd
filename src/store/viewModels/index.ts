/**
 * View models: the site's records with decoded texts, localised dates, defaults and press handlers. Here are those that the
 * shared folders show too; the others stand in the features that own their records.
 */
export * from './groups';
export * from './members';
