/*
 * Loads the main feed page by page, and separately the details that hold its filters and privacy
 * options. A page's success action goes through `keepingPages`, so a refresh can leave later pages
 * in place, and the links in its posts are looked up afterwards.
 */
import { of } from 'rxjs';
import { catchError, map, switchMap, takeUntil } from 'rxjs/operators';
import type { Activity } from '@/api/records';
import { lookUpLinks } from '@/navigation/links/lookAhead';
import { ActionTypes } from '@/store/actionTypes';
import { asObservable, createListEpic, ofType, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { activitiesList, activityActions } from '../actions';
import { withPostNews } from '../cache/selectors';
import { PAGE_SIZE } from '../constants';
import { getActivitiesParamFactory } from '../queries';
import { keepingPages } from './keptPages';

/**
 * The defaults keep the word "undefined" out of the text when a post lacks a field.
 */
const activityLinkSourceText = ({ content_stripped = '', action = '' }: Activity) => `${content_stripped} ${action}`;

export const lookUpActivityLinks = lookUpLinks(activityLinkSourceText);

export const loadActivitiesToList = createListEpic({
  ...activitiesList.rules,
  success: keepingPages(activitiesList.rules.success),
  slice: 'activities',
  withNews: withPostNews,
  // The order counts: the factory may replace `per_page` and `page`, but not `context`, which
  // comes last.
  params: (action, page) => ({ per_page: PAGE_SIZE, page, ...getActivitiesParamFactory(action), context: 'edit' }),
  send: (api, query) => api.fetchActivitiesFull(query),
  andThen: lookUpActivityLinks,
});

/**
 * A newer request drops the answer to an earlier one, and so does a logout. The error is caught in
 * the inner stream, so that a failure does not end the epic.
 */
export const activitiesDetails: Epic = (action$, { getState }, io) =>
  action$.pipe(
    ofType(ActionTypes.ACTIVITIES_DETAILS_REQUEST),
    switchMap(() =>
      asObservable(io.getApi(getState().config).activitiesDetails()).pipe(
        map(activityActions.activitiesDetailsSuccess),
        catchError((error: unknown) => of(errorToAction(error, activityActions.activitiesDetailsFail))),
        takeUntil(action$.pipe(ofType(ActionTypes.LOGOUT))),
      ),
    ),
  );
