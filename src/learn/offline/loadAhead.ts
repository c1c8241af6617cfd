import { loadHtmlRenderer } from '@/content/html/HtmlRenderer';
import { getFeatures } from '@/navigation/features';
import type { RouteParams } from '@/navigation/routeParams';
import { getDownloadManager } from './downloads/DownloadManager';

const studyScreens = [
  'MyLibraryScreen',
  'DownloadedCoursesScreen',
  'CoursesScreen',
  'CoursesSingleScreen',
  'LessonSingleScreen',
  'LearnTopicSingleScreen',
  'QuizSingleScreen',
] satisfies (keyof RouteParams)[];

/** A browser fetches a screen's code when it is first opened, which is too late without a network. */
export function loadAheadOnceDownloaded() {
  let hasBegun = false;
  return getDownloadManager().subscribeDownloadStateListener(({ parentDownloads }) => {
    if (hasBegun || !parentDownloads.size) return;
    hasBegun = true;
    const { screens } = getFeatures();
    void Promise.allSettled([loadHtmlRenderer(), ...studyScreens.map(async (name) => screens[name]?.loadAhead?.())]);
  });
}
