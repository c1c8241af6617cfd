import { mediaOf } from '../records/selectors';
import type { defaultFilter } from './actions';

export const getHostedPhotos = mediaOf((state, filter: typeof defaultFilter) => state.hostedPhotos[filter].ids);
export const getHostedVideos = mediaOf((state, filter: typeof defaultFilter) => state.hostedVideos[filter].ids);
