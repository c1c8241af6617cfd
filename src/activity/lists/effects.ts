/*
 * Loads pages of posts for the member, group and schedule lists. An epic takes its action types
 * from the matching list family, builds a query from the action, page and state, and sends it
 * through the same API call. The member and group lists wrap their success action in
 * `keepingPages`; the schedule does not.
 */
import { ActionTypes } from '@/store/actionTypes';
import { getPlatformSettings, Settings } from '@/store/config';
import { createListEpic } from '@/store/effects';
import { withPostNews } from '../cache/selectors';
import { PAGE_SIZE } from '../constants';
import { keepingPages } from '../feed/keptPages';
import { getActivitiesParamFactory } from '../queries';
import { groupList, profileList, scheduleList } from './actions';

/**
 * Spread first in each query, so the fields that follow it can override these.
 */
const pageQuery = (page: number) => ({ _embed: true, per_page: PAGE_SIZE, page, context: 'edit' });

export const loadProfileActivitiesToList = createListEpic({
  ...profileList.rules,
  success: keepingPages(profileList.rules.success),
  slice: 'profileActivities',
  // Needs the state, unlike the group's query, because a site setting for activity tabs affects
  // how the filter is translated.
  params: (action, page, state) => ({
    ...pageQuery(page),
    ...getActivitiesParamFactory(action, getPlatformSettings(state)[Settings.ENABLE_ACTIVITY_TABS]),
  }),
  send: (api, query) => api.fetchActivitiesFull(query),
  withNews: withPostNews,
});

export const loadGroupActivitiesToList = createListEpic({
  ...groupList.rules,
  success: keepingPages(groupList.rules.success),
  slice: 'groupActivities',
  params: (action, page) => ({ ...pageQuery(page), ...getActivitiesParamFactory(action, false, true, 'edit') }),
  send: (api, query) => api.fetchActivitiesFull(query),
  withNews: withPostNews,
});

export const loadScheduleActivitiesToList = createListEpic({
  ...scheduleList.rules,
  slice: 'scheduleActivities',
  isUnguarded: true,
  // Leaving the screen empties the list, so a load still running has to stop or its answer would
  // fill the list again.
  isCancelledBy: ({ type }) => type === ActionTypes.SCHEDULE_ACTIVITIES_BLUR,
  // The filter is sent as the status to look for. The group is left out when the request names
  // none, which gives the member's scheduled posts without regard to group.
  params: ({ filter, groupId }, page, { auth }) => ({
    ...pageQuery(page),
    user_id: auth.user?.user_id,
    order: 'asc',
    activity_status: filter,
    ...(groupId ? { group_id: groupId } : {}),
  }),
  send: (api, query) => api.fetchActivitiesFull(query),
  withNews: withPostNews,
});
