export * from './persistence';
export * from './transforms';
