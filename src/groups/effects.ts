/*
 * Merges the epics of the groups feature into one object. Of two epics with the same key, the one
 * spread later would silently replace the earlier, so a key must be unique across the folders
 * merged here.
 */
import { directoryEpics } from './directory/effects';
import { groupEpics } from './group/effects';
import { inviteEpics } from './invites/effects';
import { inviteSettingsEpics } from './invites/settingsEffects';
import { legacyEpics } from './legacy/effects';
import { manageEpics } from './manage/effects';
import { loadGroupMembersToList } from './memberList/effects';
import { pictureEpics } from './pictures/effects';
import { loadProfileGroups } from './profile/profileGroups';
import { requestEpics } from './requests/effects';
import { loadSubGroups } from './subgroups/subgroups';

export const effects = {
  ...directoryEpics,
  ...groupEpics,
  ...inviteEpics,
  ...inviteSettingsEpics,
  ...requestEpics,
  ...legacyEpics,
  ...manageEpics,
  ...pictureEpics,
  loadGroupMembersToList,
  loadProfileGroups,
  loadSubGroups,
};
