/** View models: the site's records with decoded texts, localised dates, defaults and press handlers. */
export * from './blog';
export * from './forums';
export * from './groups';
export * from './learning';
export * from './media';
export * from './members';
