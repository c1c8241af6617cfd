export * from './epic';
export { follow } from './follow';
export * from './itemEpic';
export * from './listEpic';
export * from './lists';
export * from './recordLoader';
export * from './streams';
