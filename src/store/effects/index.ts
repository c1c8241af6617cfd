export * from './epic';
export * from './lists';
export * from './streams';
