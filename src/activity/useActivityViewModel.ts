/*
 * Builds the view model of a post from its record, the settings, the current user and the cached
 * members. The hook memoizes a converter over everything but the record, then passes the record to
 * it on each render. Authors are looked up only while at least one badge setting is on.
 */
import { useNavigation } from '@react-navigation/native';
import { Map } from 'immutable';
import { useMemo } from 'react';
import { shallowEqual } from 'react-redux';
import type { MemberRecord } from '@/api/records';
import { getCachedUser } from '@/members/users/selectors';
import { useToUserBasedOnSettings } from '@/navigation';
import { getGamipressBadgesSettings } from '@/store/config';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useMinuteOfReturn } from '@/ui/react/useMinuteOfReturn';
import { activityActions } from './actions';
import type { ActivityRecord } from './cache/record';
import { activityToViewModel, type ActivityViewModel } from './viewModel';

const { activityReplyRequest, activityUpdateRequest } = activityActions;
const creators = { activityReplyRequest, activityUpdateRequest };

/**
 * Walks the comment tree depth first and skips comments that aren't objects. Repeats stay in: a
 * post by 7 with a comment by 9 that 7 has answered gives 7, 9, 7.
 */
const authorIds = (record: ActivityRecord): (number | undefined)[] => [
  record.user_id,
  ...(record.comments || []).flatMap((one) => (typeof one === 'object' ? authorIds(one) : [])),
];

/** The view model of a record with its comment tree. It changes when they or their authors do, and when its dates are old. */
export function useActivityViewModel(record: ActivityRecord, isProfileList?: boolean): ActivityViewModel;
/**
 * Hooks can't be called conditionally, so a caller that may have no record still calls this one
 * and gets undefined back.
 */
export function useActivityViewModel(record?: ActivityRecord, isProfileList?: boolean): ActivityViewModel | undefined;
export function useActivityViewModel(record?: ActivityRecord, isProfileList?: boolean) {
  const actions = useActions(creators);
  const toUserBasedOnSettings = useToUserBasedOnSettings(useNavigation());
  const config = useAppSelector((state) => state.config);
  const currentUser = useAppSelector(({ user }) => user.userObject);
  const gamipressBadgesSettings = useAppSelector((state) => getGamipressBadgesSettings(state).activity);
  const minute = useMinuteOfReturn();

  // Only the badges are read from the members' cache.
  const ids = useMemo(
    () => (record && Object.values(gamipressBadgesSettings).includes(true) ? authorIds(record) : []),
    [record, gamipressBadgesSettings],
  );
  // The selector makes a new array at each run, so it is compared member by member. By identity
  // alone, every change in the store would render again and renew the converter. Authors missing
  // from the cache drop out.
  const authors = useAppSelector(
    (state) => ids.flatMap((id): MemberRecord | [] => getCachedUser(state, id) ?? []),
    shallowEqual,
  );

  // Authors are keyed by their id as a string, so one who wrote several comments ends up as a
  // single entry.
  const toViewModel = useMemo(
    () =>
      activityToViewModel({
        config,
        actions,
        currentUser,
        isProfileList,
        toUserBasedOnSettings,
        shouldRetrieveGamipressBadges: gamipressBadgesSettings,
        users: Map(authors.map((author) => [String(author.id), author])),
      }),
    // oxlint-disable-next-line react/exhaustive-deps -- the view model tells how long ago something was
    [config, actions, currentUser, isProfileList, toUserBasedOnSettings, gamipressBadgesSettings, authors, minute],
  );
  return record && toViewModel(record);
}
