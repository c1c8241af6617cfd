/*
 * Gathers the effects, reducers and routes that this folder offers.
 */
import { emptyPlayerOnLogout } from './audio/effects';

export const effects = { emptyPlayerOnLogout };
export { contentReducers as reducers } from './reducers';
export { routes } from './routes';
