/** The site's records as screens show them: decoded texts, dates in the app's language, no gaps, and what a tap does. */
export * from './blog';
export * from './forums';
export * from './groups';
export * from './learning';
export * from './media';
export * from './members';
export type { Icon, OpenProfile } from './shared';
