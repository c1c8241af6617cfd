/*
 * Selects the hosted media listed under `personal`, for photos and videos.
 */
import { mediaOf } from '../records/selectors';

export const getHostedPhotos = mediaOf((state) => state.hostedPhotos.personal.ids);
export const getHostedVideos = mediaOf((state) => state.hostedVideos.personal.ids);
