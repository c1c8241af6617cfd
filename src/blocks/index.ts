export { effects } from './effects';
export { blockReducers as reducers, blockTransforms as transforms } from './reducers';
export { routes } from './routes';
