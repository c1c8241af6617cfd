import { getVideoInfo } from '@/lib/videoInfo';
import { documentDirectory } from '@/platform/files';

/** Where a course download keeps the poster of a video. Only Vimeo videos have one. */
export function thumbnailOf(link: string): string | undefined {
  const { provider, id } = getVideoInfo(link);
  return provider === 'vimeo' ? `${documentDirectory}thumbnails/${id}` : undefined;
}
