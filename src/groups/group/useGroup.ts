import { useEffect, useEffectEvent, useLayoutEffect, useMemo, useState } from 'react';
import { useDispatch, useStore } from 'react-redux';
import type { Group } from '@/api/records';
import { forumsActions, singleForumActions } from '@/forums/forum/actions';
import { getForumsMap } from '@/forums/forum/selectors';
import { isSameId } from '@/lib/id';
import { openForumSingleScreen, type Target } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useFocusedSelector } from '@/ui/react/useFocusedSelector';
import { useLinkedAgain } from '@/ui/react/useLinkedAgain';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { t } from '@/i18n';
import { useOnline } from '@/store/react/useOnline';
import { isOutdated } from '@/store/records/byIdCache';
import { getGroup } from '../cache/selectors';
import { useGroupViewModel } from '../useGroupViewModel';
import { groupActions } from './actions';

const getForum = (state: RootState, { forum }: Group) => getForumsMap(state).get(String(forum));

/**
 * Whether the record can be shown as it is. A pending request may have been accepted meanwhile, and accepting an
 * invitation doesn't bring the new member's role and rights.
 */
const isComplete = ({ _embedded, request_id, is_member, role }: Group) =>
  Boolean(_embedded) && !request_id && (!is_member || Boolean(role));

/** Asks for all that a group's screen shows and the app doesn't have yet. */
const useGroupRequests = (given: Group, record: Group) => {
  const store = useStore<RootState>();
  const dispatch = useDispatch();

  const loadForum = () => {
    if (record.forum && !getForum(store.getState(), record))
      dispatch(singleForumActions.singleForumRequest(record.forum));
  };
  const start = (mayTellNews = false) => {
    const known = getGroup(store.getState(), given.id);
    // A link brings a whole record, but maybe an old one. In the cache, it takes part in later changes.
    if (isComplete(given) && !known) dispatch(groupActions.socialGroupRequestSuccess(given));
    if (mayTellNews || !known || !isComplete(known) || isOutdated(store.getState().groupsCache, given.id))
      dispatch(groupActions.socialGroupRequested(given.id));
    loadForum();
    dispatch(groupActions.socialGroupTabRequest(given.id));
    dispatch(groupActions.groupSettingsRequest(given.id));
  };
  // Only a list hands over what the cache holds. A link or notification may be about a new role or membership. The route
  // has a copy of the record itself.
  const open = useEffectEvent(() => start(getGroup(store.getState(), given.id)?._embedded !== given._embedded));
  useLayoutEffect(() => open(), []);
  const isLacking = useAppSelector(({ groupTabs, groupSettings }) => {
    const id = String(given.id);
    const isSettled = groupTabs.byGroupId.has(id) && groupSettings.byId.has(id);
    const areTabsLacking = groupTabs.loading || Boolean(groupTabs.error);
    return !isSettled || areTabsLacking || groupSettings.error.has(id) || !isComplete(record);
  });
  useWhenSet(useOnline(), () => isLacking && start());
  useLinkedAgain(() => {
    dispatch(groupActions.socialGroupRequested(given.id));
    dispatch(groupActions.socialGroupTabRequest(given.id));
  });
  useWhenSet(
    useAppSelector(({ groupsCache }) => isOutdated(groupsCache, given.id)),
    () => start(),
  );

  const parentId = record.parent_id;
  useEffect(() => {
    if (parentId && !getGroup(store.getState(), parentId)) dispatch(groupActions.socialGroupRequested(parentId));
  }, [parentId, dispatch, store]);
};

/** The group's forum. A refreshed directory of forums drops all but its own, so this one is loaded again then. */
const useForum = (group: Group) => {
  const dispatch = useDispatch();
  const cached = useFocusedSelector((state) => getForum(state, group));
  const [known, setKnown] = useState(cached);
  if (cached && cached !== known) setKnown(cached);
  const dropped = !cached && isSameId(known?.id, group.forum) ? known : undefined;
  const droppedId = dropped?.id;
  useEffect(() => {
    if (droppedId) dispatch(singleForumActions.singleForumRequest(droppedId));
  }, [droppedId, dispatch]);
  return cached ?? dropped;
};

/** The group of a screen that was opened with `given`: its newest record, its view model and its parent's. */
export const useGroup = (given: Group, navigation: Target) => {
  const dispatch = useDispatch();
  const record = useFocusedSelector((state) => getGroup(state, given.id) ?? given);
  const forum = useForum(record);
  const forumId = record.forum;
  const parentGroup = useGroupViewModel(useFocusedSelector((state) => getGroup(state, record.parent_id)));
  const plain = useGroupViewModel(record);
  useGroupRequests(given, record);

  const group = useMemo(() => {
    const isSubscribed = Boolean(forum?.action_states?.subscribed);
    return {
      ...plain,
      /** To the group's forum; `isGroupSubcribed`, spelt as custom code knows it, is about the group itself. */
      isSubscribed,
      isGroupSubcribed: plain.isSubscribed,
      subscribeClick: () => {
        if (forum) dispatch(isSubscribed ? forumsActions.unsubscribeForum(forum) : forumsActions.subscribeForum(forum));
      },
      navigateToForum: () => {
        if (forum) openForumSingleScreen(navigation, forum);
        // It may still be on its way, or have failed when the group was opened.
        else if (forumId) dispatch(forumsActions.navigateToForum(forumId));
        else AppAlert.alert(t('home:somethingWrong'));
      },
    };
  }, [plain, forum, forumId, dispatch, navigation]);

  return { record, group, parentGroup, hasForumLoaded: forum !== undefined };
};

export type OpenGroup = ReturnType<typeof useGroup>;
