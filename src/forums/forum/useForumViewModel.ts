/*
 * Joins a forum record with the translator, the store's forum actions and the way to a user's
 * profile, and returns its view model. Memoizing keeps that object, handlers included, until the
 * record or one of those inputs changes.
 */
import { useNavigation } from '@react-navigation/native';
import { useMemo } from 'react';
import { useTranslation } from '@/i18n';
import { useToUserBasedOnSettings } from '@/navigation';
import type { Forum } from '@/api/records';
import { useActions } from '@/store/react/useActions';
import { forumToViewModel } from './viewModel';
import { forumsActions } from './actions';

/** A forum's view model, with its press handlers. */
export const useForumViewModel = (forum: Forum) => {
  const { t } = useTranslation();
  const forumActions = useActions(forumsActions);
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation());
  return useMemo(
    () => forumToViewModel(forum, { t, largeAuthorAvatar: true, forumActions, toUserBasedOnSettings }),
    [forum, t, forumActions, toUserBasedOnSettings],
  );
};
