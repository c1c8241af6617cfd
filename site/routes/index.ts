import { account } from './account.ts';
import { activity } from './activity.ts';
import { albums } from './albums.ts';
import { app } from './app.ts';
import { appPages } from './appPages.ts';
import { assignments } from './assignments.ts';
import { bible } from './bible.ts';
import { blog } from './blog.ts';
import { comments } from './comments.ts';
import { connections } from './connections.ts';
import { coursePages } from './coursePages.ts';
import { courses } from './courses.ts';
import { courseSteps } from './courseSteps.ts';
import { courseChanges } from './courseChanges.ts';
import { devices } from './devices.ts';
import { documents } from './documents.ts';
import { forums } from './forums.ts';
import { gamification } from './gamification.ts';
import { gifs } from './gifs.ts';
import { groupInvites } from './groupInvites.ts';
import { groupMembers } from './groupMembers.ts';
import { groups } from './groups.ts';
import { groupSettings } from './groupSettings.ts';
import { links } from './links.ts';
import { media } from './media.ts';
import { members } from './members.ts';
import { memberSearch } from './memberSearch.ts';
import { messages } from './messages.ts';
import { notifications } from './notifications.ts';
import { pages } from './pages.ts';
import { pictures } from './pictures.ts';
import { posters } from './posters.ts';
import { profilePictures } from './profilePictures.ts';
import { profiles } from './profiles.ts';
import { profileTabs } from './profileTabs.ts';
import { purchases } from './purchases.ts';
import { quizQuestions } from './quizQuestions.ts';
import { quizResults } from './quizResults.ts';
import { quizzes } from './quizzes.ts';
import { realtime } from '../server/realtime.ts';
import { reports } from './reports.ts';
import { router } from '../server/route.ts';
import { settings } from './settings.ts';
import { sounds } from './sounds.ts';
import { streamer } from './streamer.ts';
import { subscriptions } from './subscriptions.ts';
import { uploads } from './uploads.ts';
import { verdino } from './verdino.ts';
import { videoService } from './videoService.ts';

/** Everything that the site answers. */
export const findRoute = router({
  ...account,
  ...activity,
  ...app,
  ...appPages,
  ...bible,
  ...blog,
  ...comments,
  ...connections,
  ...courseChanges,
  ...devices,
  ...documents,
  ...forums,
  ...gamification,
  ...gifs,
  ...groupInvites,
  ...groupMembers,
  ...groups,
  ...groupSettings,
  ...assignments,
  ...coursePages,
  ...courses,
  ...courseSteps,
  ...purchases,
  ...links,
  ...media,
  ...albums,
  ...members,
  ...memberSearch,
  ...messages,
  ...notifications,
  ...pictures,
  ...posters,
  ...profiles,
  ...profilePictures,
  ...profileTabs,
  ...quizResults,
  ...quizzes,
  ...quizQuestions,
  ...realtime,
  ...reports,
  ...settings,
  ...sounds,
  ...streamer,
  ...subscriptions,
  ...uploads,
  ...verdino,
  ...videoService,
  // Last, since its addresses fit almost anything.
  ...pages,
});
