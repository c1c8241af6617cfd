import { laterScreen as later } from '@/navigation';

export const routes = {
  PageScreen: later('home:headerTitle'),
};
