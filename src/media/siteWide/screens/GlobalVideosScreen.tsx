/*
 * Shows the same component with `onlyVideos`, which switches slice, requests and labels.
 */
import type { ScreenInputs } from '@/navigation';
import { SiteWideMedia } from '../components/SiteWideMedia';

export default function GlobalVideosScreen({ navigation }: ScreenInputs) {
  return <SiteWideMedia navigation={navigation} onlyVideos />;
}
