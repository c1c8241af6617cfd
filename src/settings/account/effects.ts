/*
 * Collects the epics behind the account settings: loading and saving for three forms, and the
 * deletion of the account. The form epics come from one factory, given an action stem, a tab and
 * the matching action builders. The deletion runs as a request of its own, and its success
 * triggers a logout through a second epic.
 */
import { map } from 'rxjs/operators';
import { logout } from '@/auth/session/logout';
import { ActionTypes } from '@/store/actionTypes';
import { isPlatformDisabled } from '@/store/config';
import { createRequestEpic, ofType, untilLogout, type Epic } from '@/store/effects';
import { errorToAction } from '@/store/effects/errors';
import { AccountSettingsTabs } from '../tabs';
import { deletionActions, exportDataActions, loginInfoActions, privacySettingsActions } from './actions';
import { formEpics } from './formEpics';

/**
 * Stem, tab and actions must name the same form, or replies would be reported to another one.
 */
const loginInfo = formEpics('LOGIN_INFO', AccountSettingsTabs.loginInfo, loginInfoActions);
const privacy = formEpics('PRIVACY_SETTINGS', AccountSettingsTabs.privacy, privacySettingsActions);
const exportData = formEpics('EXPORT_DATA', AccountSettingsTabs.exportData, exportDataActions);

const deleteAccount = createRequestEpic({
  ofType: ActionTypes.DELETE_ACCOUNT_REQUEST,
  // A second request is ignored while either part of the state says that a deletion is running.
  trigger: (_action, { user, accountSettings }) => !user.deleteAccountLoading && !accountSettings.deletion.loading,
  loadingActionBuilder: deletionActions.deleting,
  // The id comes from the session and otherwise from the loaded user, so one of the two must be
  // there. Name and email have no such fallback and may be undefined.
  requestPromiseBuilder: (_action, { auth, user, settings }, api) =>
    api.deleteAccount(
      Boolean(isPlatformDisabled(settings.settings)),
      auth.user?.user_id ?? user.userObject!.id,
      auth.user?.user_nicename,
      auth.user?.user_email,
    ),
  successActionBuilder: deletionActions.deleted,
  errorActionBuilder: (error) => errorToAction(error, deletionActions.failed),
  afterModifications: untilLogout,
});

/** The site knows the member no more, so the logout doesn't wait for its answer. */
const logOutAfterDeletion: Epic = (action$) =>
  action$.pipe(
    ofType(ActionTypes.DELETE_ACCOUNT_SUCCESS),
    map(() => logout(100)),
  );

/**
 * The saving of the data export is listed as a request, because saving that form is what asks for
 * the export.
 */
export const accountEpics = {
  loadLoginInfo: loginInfo.load,
  updateLoginInfo: loginInfo.save,
  loadPrivacySettings: privacy.load,
  updatePrivacySettings: privacy.save,
  loadDataExport: exportData.load,
  requestDataExport: exportData.save,
  deleteAccount,
  logOutAfterDeletion,
};
