/*
 * Gathers the effects of the member features into one object, so that they can be registered
 * together.
 */
import { blockingEffects } from './blocking/effects';
import { connectionEffects } from './connections/effects';
import { directoryEffects } from './directory/effects';
import { fieldEffects } from './fields/effects';
import { askFileUploadPermissions, loadMemberPermissions } from './permissions';
import { pictureEffects } from './photo/effects';
import { tabEffects } from './tabs/effects';
import { loadUsersToCache } from './users/courseAuthors';
import { userEffects } from './users/effects';

/**
 * The spreads share one set of names: an effect named like an earlier one would replace it without
 * a warning, and the earlier would not run.
 */
export const effects = {
  ...userEffects,
  ...directoryEffects,
  ...connectionEffects,
  ...blockingEffects,
  ...tabEffects,
  ...pictureEffects,
  loadUsersToCache,
  loadMemberPermissions,
  askFileUploadPermissions,
  ...fieldEffects,
};
