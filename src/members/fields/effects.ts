import { ignoreElements, tap } from 'rxjs/operators';
import type { CancelableRequest, SiteApiClient } from '@/api';
import type { ProfileFieldGroup } from '@/api/records';
import { VALIDATION_ERROR } from '@/api/validators';
import { t } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import type { Action, ActionOf } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { createRequestEpic, ofType, untilRepeated, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { xProfileActions as actions } from './actions';

type RequestType = `MEMBER_PROFILE_INFO_${'' | 'EDIT_'}REQUEST` | `${'ADD' | 'DELETE'}_REPEATER` | 'REORDER_REPEATERS';

const memberOf = ({ userId }: ActionOf<RequestType>) => userId;

/** A newer request of the type takes the place of one for the same member. */
const fieldsEpic = <Type extends RequestType, Result>(
  type: Type,
  send: (api: SiteApiClient, action: ActionOf<Type>) => CancelableRequest<Result>,
  success: (action: ActionOf<Type>, result: Result) => Action | Action[],
  failure: (userId: Id, error: string) => Action,
) =>
  createRequestEpic({
    ofType: type,
    requestPromiseBuilder: (action, _state, api) => send(api, action),
    successActionBuilder: success,
    errorActionBuilder: (error, _state, action) => errorToAction(error, (text) => failure(memberOf(action), text)),
    afterModifications: (output$, action$, _store, action) =>
      untilRepeated(output$, action$, type, (later) => isSameId(memberOf(later), memberOf(action))),
  });

const malformed = (missing: string) => `${VALIDATION_ERROR} The answer has no ${missing}`;

const checked = ({ id, ...group }: Partial<ProfileFieldGroup> = {}): ProfileFieldGroup => {
  if (!id) throw malformed('field group');
  return { ...group, id };
};

export const xProfileGetParamFactory = ({ userId }: { userId?: Id }) => ({
  fetch_fields: true,
  fetch_field_data: true,
  fetch_visibility_level: true,
  ...(userId ? { user_id: userId } : {}),
});

/** Whoever has left the editor hears of it too. */
const tellFieldFailures: Epic = (action$) =>
  action$.pipe(
    ofType(
      ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST_FAILURE,
      ActionTypes.ADD_REPEATER_FAILURE,
      ActionTypes.DELETE_REPEATER_FAILURE,
      ActionTypes.REORDER_REPEATERS_FAILURE,
    ),
    tap(({ error }) => alert(t('common:errorAlertTitle'), error)),
    ignoreElements(),
  );

export const fieldEffects = {
  tellFieldFailures,
  memberProfileFields: fieldsEpic(
    ActionTypes.MEMBER_PROFILE_INFO_REQUEST,
    (api, action) => api.xProfileFields(xProfileGetParamFactory(action)),
    ({ userId }, groups) => actions.loadSuccess(userId, groups),
    actions.loadFailure,
  ),
  memberProfileFieldsEdit: fieldsEpic(
    ActionTypes.MEMBER_PROFILE_INFO_EDIT_REQUEST,
    (api, { fields }) => api.xProfileFieldsEdit(fields),
    ({ userId }, result) => {
      if (!result.updated) throw malformed('result of the save');
      return actions.saveSuccess(userId, result);
    },
    actions.saveFailure,
  ),
  addRepeater: fieldsEpic(
    ActionTypes.ADD_REPEATER,
    (api, { id }) => api.addRepeater(id),
    ({ userId }, group) => actions.addRepeaterSuccess(userId, checked(group)),
    actions.addRepeaterFailure,
  ),
  deleteRepeater: fieldsEpic(
    ActionTypes.DELETE_REPEATER,
    (api, { id, fields }) => api.deleteRepeater(id, { fields }),
    ({ userId }, group) => actions.deleteRepeaterSuccess(userId, checked(group)),
    actions.deleteRepeaterFailure,
  ),
  reorderRepeaters: fieldsEpic(
    ActionTypes.REORDER_REPEATERS,
    (api, { id, payload }) => api.reorderRepeaters(id, payload),
    ({ userId, id, thenDelete }, { error, data }) => {
      const refusal = Object.values(error ?? {})[0]?.message;
      if (refusal) return actions.reorderRepeatersFailure(userId, refusal);
      // Each answer replaces the whole group: side by side, this one could bring a deleted set back.
      const deletion = thenDelete?.length ? [actions.deleteRepeater(userId, id, thenDelete)] : [];
      return [actions.reorderRepeatersSuccess(userId, checked(data)), ...deletion];
    },
    actions.reorderRepeatersFailure,
  ),
};
