/** View models: the site's records with decoded texts, localised dates, defaults and press handlers. */
export * from './groups';
export * from './media';
export * from './members';
