import { listsOf } from '@/store/lists';
import { combine } from '@/store/slice';
import { filters } from './actions';

const hostedList = (stem: 'HOSTED_PHOTOS' | 'HOSTED_VIDEOS') =>
  combine(listsOf(filters, `${stem}_FETCH`, { resetOn: [`${stem}_RESET`] }));

export const hostedPhotos = hostedList('HOSTED_PHOTOS');
export const hostedVideos = hostedList('HOSTED_VIDEOS');
