/*
 * Lists the requests to join a group and lets organizers accept or reject them. The list loads its
 * first page on mounting and whenever the network returns, and further pages as its end is
 * reached. Each row finds its member in the cache by the request's user_id, and its sheet yields
 * actions that the epics carry out; the reducer then removes the row, so nothing here reloads the
 * list after an answer.
 */
import { useCallback, useEffect, useEffectEvent } from 'react';
import type { MembershipRequest } from '@/api/records';
import type { Id } from '@/lib/id';
import { MemberRow } from '@/members/directory/components/MemberRow';
import { getCachedUser } from '@/members/users/selectors';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import type { ActionButtonSpec } from '@/ui/actionSheet';
import { AppList, RowPlaceholders } from '@/ui/lists';
import { alertFailure } from '@/ui/lists/listRequests';
import { usePrevious } from '@/ui/react/usePrevious';
import { useLook } from '@/ui/theme/look';
import emptyInvites from '../../images/empty-invites.png';
import { ManageScreen } from '../../manage/components/ManageScreen';
import type { GroupTabInputs } from '../../useGroupTab';
import { requestActions, type RequestAnswer } from '../actions';
import { getGroupRequestListState, isRequestChanging } from '../selectors';

/** The sheet closes at once, since the row has a spinner of its own. */
const groupRequestActions = (groupId: Id, requestId: Id): ActionButtonSpec[] => {
  // The fields that both buttons share. The type also allows 'cancel', which this sheet does not
  // offer.
  const answering = (answer: RequestAnswer) => ({
    isNavigation: true,
    // Returns the action and leaves dispatching it to the caller.
    doFunction: () => requestActions.groupRequestModifyRequest(answer, groupId, requestId),
  });
  return [
    { label: 'members:acceptGroupRequest', icon: { fontIconName: 'user-plus', weight: 400 }, ...answering('accept') },
    { label: 'members:rejectGroupRequest', icon: { fontIconName: 'user-minus', weight: 400 }, ...answering('reject') },
  ];
};

/**
 * Both selectors go by the ids of this request, so a row shows only its own spinner.
 */
const Row = ({ request, index, groupId }: { request: MembershipRequest; index: number; groupId: Id }) => {
  const requester = useAppSelector((state) => getCachedUser(state, request.user_id));
  const showLoader = useAppSelector((state) => isRequestChanging(state, request.id));
  // Stays the same function until one of the ids changes, so that a render for the spinner doesn't
  // hand MemberRow a new one.
  const actionsOf = useCallback(() => groupRequestActions(groupId, request.id), [groupId, request.id]);
  // Without a cached member there is nothing to draw, and the row stays empty.
  return requester ? <MemberRow record={requester} {...{ index, showLoader, actionsOf }} /> : null;
};

const GroupRequestsList = ({ groupId }: { groupId: Id }) => {
  const { t } = useLook();
  const online = useOnline();
  const { fetchGroupRequests } = useActions(requestActions);
  const { data, loadingState, lastLoadedPage, isLastPage, error } = useAppSelector((state) =>
    getGroupRequestListState(state, { groupId }),
  );
  // Used by the effect, by pulling down and by the retry button. It asks with refresh, which the
  // epic lets through even while a page is loading.
  const loadFirstPage = useCallback(() => fetchGroupRequests(groupId, true), [fetchGroupRequests, groupId]);
  // Runs on mounting, for another group and each time online turns true, so a list that was opened
  // without a network fills itself later.
  useEffect(() => {
    if (online) loadFirstPage();
  }, [loadFirstPage, online]);

  // On the first render there is no previous state, which counts as idle. An error left in the
  // store from an earlier visit therefore raises no alert.
  const wasLoading = (usePrevious(loadingState) ?? 'idle') !== 'idle';
  // Reads the current wasLoading and online without being an effect of theirs: only a change of
  // the error can bring the alert.
  const tellFailure = useEffectEvent(() => {
    if (error && wasLoading && online) alertFailure();
  });
  useEffect(() => tellFailure(), [error]);

  // The end of the list asks for more only after a first page, before the last one and without an
  // error. A failed page is thus not asked for again and again while scrolling; the retry starts
  // from page 1.
  return (
    <AppList
      data={data}
      renderItem={({ item, index }: { item: MembershipRequest; index: number }) => (
        <Row request={item} {...{ index, groupId }} />
      )}
      loaded={lastLoadedPage > 0}
      loading={loadingState === 'loading'}
      refreshing={loadingState === 'refreshing'}
      failed={Boolean(error)}
      placeholder={<RowPlaceholders />}
      onRefresh={loadFirstPage}
      onRetry={loadFirstPage}
      onEndReached={() => lastLoadedPage > 0 && !isLastPage && !error && fetchGroupRequests(groupId, false)}
      emptyText={{
        title: t('empty:groupMembersRequestsTitle'),
        text: t('empty:membersText'),
        webIcon: 'IconEmptyNotifications',
        icon: emptyInvites,
      }}
    />
  );
};

/** Those who ask to join a private group, for its organizers to accept or reject. */
export default function GroupRequestsScreen({ route, navigation }: GroupTabInputs) {
  // Without a group in the route the list works with the id 0.
  return (
    <ManageScreen navigation={navigation} title="group:filterRequests">
      <GroupRequestsList groupId={route.params?.groupId ?? 0} />
    </ManageScreen>
  );
}
