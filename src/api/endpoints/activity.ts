/*
 * Describes the requests for the activity feed, its comments, reactions and reports, as calls that
 * the client sends later. A method whose name ends in `Full` gives the whole response; for names
 * in `plainTwins` the client adds a twin without that ending, which gives only the body. Comments
 * are paged by the last one held: without its timestamp, its id is left out as well, and the
 * request asks for the first page.
 */
import type { Id } from '@/lib/id';
import { del, get, patch, post } from '../call';
import { listResponse, object, objects, record, recordResponse, unchecked } from '../replies';
import type { Fields, Query } from '../types';

const activities = 'wp-json/tessarine/v1/activity';
const report = 'wp-json/tessarine/v1/moderation/report';

export const activityEndpoints = {
  fetchActivitiesFull: (params?: Query) => get(activities, params, listResponse('Activity')),
  fetchActivityFull: (activityId: Id, params: Query = {}) =>
    get(`${activities}/${activityId}`, params, recordResponse('Activity')),
  activitiesDetails: () => get(`${activities}/details`, {}, object('ActivityDetails')),
  // `_embed` stands in the path because the data of a post becomes its body, not its query.
  newActivity: (body: Fields) => post(`${activities}?_embed=true`, body, record('Activity')),
  updateActivity: (activityId: Id, body: Fields) => patch(`${activities}/${activityId}`, body, record('Activity')),
  deleteActivity: (activityId: Id) => del(`${activities}/${activityId}`, {}, object('ActivityDeletion')),

  /** An empty body turns the favourite on or off; one with `reaction_id` reacts. */
  favoriteActivity: (activityId: Id, body: Fields) =>
    post(`${activities}/${activityId}/favorite`, body, record('Activity')),
  // Only `unpin` takes the pin away. Any other action sends `remove_pin: false`, which pins.
  pinActivity: (activityId: Id, action: string) =>
    post(`${activities}/${activityId}/pin`, { remove_pin: action === 'unpin' }, object('ActivityFeedback')),
  // `open` sends `{ action: 'open', turn_on_comments: 1 }`. For another action the spread of
  // `false` adds nothing, so `action` goes alone.
  commentStatusActivity: (activityId: Id, action: string) =>
    post(
      `${activities}/${activityId}/close-comments`,
      { action, ...(action === 'open' && { turn_on_comments: 1 }) },
      object('ActivityFeedback'),
    ),
  notificationStatusActivity: (activityId: Id, action: string) =>
    post(`${activities}/${activityId}/notification`, { action }, object('ActivityFeedback')),
  fetchUserReactions: (params?: Query) =>
    get('wp-json/tessarine/v1/user-reactions?_embed=1', params, listResponse('UserReaction')),

  /** The first comments, or those after the last one that the app holds. */
  fetchActivityComments: (activityId: Id, lastCommentTimestamp?: Id, lastCommentId?: Id) =>
    get(
      `${activities}/${activityId}/comment`,
      {
        apply_limit: 1,
        context: 'edit',
        ...(lastCommentTimestamp && {
          last_comment_timestamp: lastCommentTimestamp,
          last_comment_id: lastCommentId,
        }),
      },
      { ...unchecked('ActivityCommentPage'), returns: 'response' },
    ),
  replyToActivity: (activityId: Id, body: Fields) =>
    post(`${activities}/${activityId}/comment`, body, object('SentComment')),
  // An edited comment is checked as an `Activity` record, whereas a new one is checked as a
  // `SentComment`.
  updateActivityComment: (activityId: Id, commentId: Id, body: Fields) =>
    patch(`${activities}/${activityId}/comment/${commentId}`, body, record('Activity')),

  // The component is a part of the path: `activity` asks
  // `wp-json/tessarine/v1/activity/link-preview`. The address to preview goes along as data.
  getPreviewData: (url: string, component: string) =>
    get(`wp-json/tessarine/v1/${component}/link-preview`, { url }, object('LinkPreview')),
  // Shares its route with `postReport`: a get reads the categories, a post hands in a report.
  getReportCategories: () => get(report, {}, objects('ReportCategory')),
  postReport: (body: Fields) => post(`${report}?_embed=true`, body, object('ReportResponse')),
};
