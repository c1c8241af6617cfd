import type { Id } from '@/lib/id';
import { del, get, list, listResponse, patch, post, record, recordResponse } from '../call';
import type { Fields, Query } from '../types';

const activities = 'wp-json/tessarine/v1/activity';
const report = 'wp-json/tessarine/v1/moderation/report';

export const activityEndpoints = {
  fetchActivitiesFull: (params?: Query) => get(activities, params, listResponse),
  fetchActivityFull: (activityId: Id, params: Query = {}) => get(`${activities}/${activityId}`, params, recordResponse),
  activitiesDetails: () => get(`${activities}/details`, {}, record),
  newActivity: (body: Fields) => post(`${activities}?_embed=true`, body, record),
  updateActivity: (activityId: Id, body: Fields) => patch(`${activities}/${activityId}`, body, record),
  deleteActivity: (activityId: Id) => del(`${activities}/${activityId}`, {}, record),

  /** An empty body turns the favourite on or off; one with `reaction_id` reacts. */
  favoriteActivity: (activityId: Id, body: Fields) => post(`${activities}/${activityId}/favorite`, body, record),
  pinActivity: (activityId: Id, action: string) =>
    post(`${activities}/${activityId}/pin`, { remove_pin: action === 'unpin' }, record),
  commentStatusActivity: (activityId: Id, action: string) =>
    post(
      `${activities}/${activityId}/close-comments`,
      { action, ...(action === 'open' && { turn_on_comments: 1 }) },
      record,
    ),
  notificationStatusActivity: (activityId: Id, action: string) =>
    post(`${activities}/${activityId}/notification`, { action }, record),
  fetchUserReactions: (params?: Query) => get('wp-json/tessarine/v1/user-reactions?_embed=1', params, listResponse),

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
      { returns: 'response' },
    ),
  replyToActivity: (activityId: Id, body: Fields) => post(`${activities}/${activityId}/comment`, body, record),
  updateActivityComment: (activityId: Id, commentId: Id, body: Fields) =>
    patch(`${activities}/${activityId}/comment/${commentId}`, body, record),

  getPreviewData: (url: string, component: string) =>
    get(`wp-json/tessarine/v1/${component}/link-preview`, { url }, record),
  getReportCategories: () => get(report, {}, list),
  postReport: (body: Fields) => post(`${report}?_embed=true`, body, record),
};
