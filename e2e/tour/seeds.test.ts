import { onTour } from './tour.ts';

// A tour takes minutes, so the phones share the sites out.
onTour('ios', 'of an empty site', { seed: 'empty' });
onTour('android', 'from right to left', { seed: 'rtl' });
