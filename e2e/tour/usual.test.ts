import { onTour } from './tour.ts';

onTour('ios', 'of the usual site');
onTour('android', 'of the usual site');
