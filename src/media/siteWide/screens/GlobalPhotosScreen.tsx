/*
 * Shows the site-wide media as photos, because `onlyVideos` is left out.
 */
import type { ScreenInputs } from '@/navigation';
import { SiteWideMedia } from '../components/SiteWideMedia';

export default function GlobalPhotosScreen({ navigation }: ScreenInputs) {
  return <SiteWideMedia navigation={navigation} />;
}
