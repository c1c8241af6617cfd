/**
 * The site's records, with the fields that the app reads. The site leaves out what it doesn't have, so nothing but the
 * id is certain. A feature that reads a field of its own adds it beside its code:
 * `declare module '@/api/records/groups' { interface Group { motto?: string } }`. Such a field comes as it was sent.
 */
export type * from './account';
export type * from './activity';
export type * from './batch';
export type * from './blocks';
export type * from './blog';
export type * from './common';
export type * from './forums';
export type * from './groups';
export type * from './learning';
export type * from './links';
export type * from './media';
export type * from './members';
export type * from './menu';
export type * from './messages';
export type * from './notifications';
export type * from './purchases';
export type * from './quiz';
export type * from './quizResults';
export type * from './settings';
export type * from './profileFields';
