export * from './epic';
export * from './itemEpic';
export * from './listEpic';
export * from './lists';
export * from './recordLoader';
export * from './streams';
