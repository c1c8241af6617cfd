export * from './epic';
export { follow, followLate } from './follow';
export * from './itemEpic';
export * from './listEpic';
export * from './lists';
export * from './recordLoader';
export * from './streams';
