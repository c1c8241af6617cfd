import { laterScreen as later } from '@/navigation';

export const routes = {
  BlockScreen: later('home:headerTitle'),
  SurveyScreen: later('home:headerTitle'),
};
