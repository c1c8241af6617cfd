/*
 * Lets the current member edit their own profile fields, one group per page. The groups are
 * requested anew, pass through a custom hook, and then drive the pages, the selection and the
 * header button. Plain groups are typed into a shared draft and saved one group at a time, while
 * repeater groups show their sets, which are dragged and removed in a separate editing mode. A
 * save only raises a flag; the follow-up runs the caller's callback, turns to another changed
 * group or goes back.
 */
import { useEffect, useMemo, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { ProfileFieldGroup as Group } from '@/api/records';
import { useEditedRecord } from '@/content/composer/useEditedRecord';
import { getExternalCodeSetup } from '@/hooks';
import { openScreen, useWithoutTabBar, whenInView, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import type { PagerRef } from '@/platform/pager';
import { useResizing } from '@/platform/softInput';
import { ActionTypes } from '@/store/actionTypes';
import { follow } from '@/store/effects';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BackHeader } from '@/ui/header/BackHeader';
import { useWhen } from '@/ui/react/useWhen';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { LIST_FILTER_HEIGHT } from '@/ui/theme';
import { FailedView } from '@/ui/lists/failures';
import { useLook } from '@/ui/theme/look';
import { getCurrentUserId } from '../../users/selectors';
import { xProfileActions } from '../actions';
import { FieldsPage } from '../editor/FieldsPage';
import { GroupPages } from '../editor/GroupPages';
import { useDraft, type Draft } from '../editor/useDraft';
import { withAnimationProps, type AnimationProps } from '../editor/withAnimationProps';
import { HeaderButton } from '../HeaderButton';
import { isFetchingXProfileInfo, removeEmptyFieldGroups, userKey } from '../selectors';
import type { RepeaterSet } from '../sets/repeaters';
import { RepeaterSetList } from '../sets/RepeaterSetList';
import { useSetEditing } from '../sets/useSetEditing';

interface Props extends ScreenInputs<'EditXprofile'> {
  /** Runs after a save, in place of going back. */
  editSuccessCallback?: () => unknown;
}

/** The current member's groups, which are loaded anew when the editor opens. */
function useOwnFields() {
  const dispatch = useDispatch();
  // The id becomes a string here, but the slice's keys are whole numbers. That is why the check of
  // `addRepeaterLoading` below goes through userKey: a lookup of '12' would miss the entry for 12.
  const userId = String(useAppSelector(getCurrentUserId));
  const { editSuccess, error: editError, addRepeaterLoading } = useAppSelector(({ xProfile }) => xProfile);
  const { hasFailed, retry } = useEditedRecord(async () => {
    const request = xProfileActions.loadRequest(userId);
    return (await follow(() => dispatch(request), ActionTypes.MEMBER_PROFILE_INFO_REQUEST_SUCCESS))?.response;
  });
  return {
    userId,
    retry,
    xProfileGroups: useAppSelector((state) => removeEmptyFieldGroups(state, userId)),
    loading: useAppSelector((state) => isFetchingXProfileInfo(state, userId)),
    addRepeaterLoading: addRepeaterLoading.has(userKey(userId)),
    editSuccess,
    editError,
    hasFailed,
  };
}

/** Tells custom code of every render but the first. */
function useDidUpdateHook(props: object, state: object, updateStoreValues: Draft['updateStoreValues']) {
  // Empty until the effect has run once, so the first run only records the props and state, and
  // the callback starts with the second.
  const previous = useRef<{ prevProps: object; prevState: object }>(undefined);
  useEffect(() => {
    const before = previous.current;
    previous.current = { prevProps: props, prevState: state };
    const { editProfileComponentDidUpdateCallback } = getExternalCodeSetup().profileScreenHooksApi;
    if (before) editProfileComponentDidUpdateCallback?.({ ...before, props, state, updateStoreValues });
  });
}

function EditXprofile(props: Props & AnimationProps) {
  const { navigation, editSuccessCallback, updateFilterHeight } = props;
  const { t, colors } = useLook();
  const hooks = getExternalCodeSetup().profileScreenHooksApi;
  const own = useOwnFields();
  const config = useAppSelector((state) => state.config);
  const isViewingAsUserId = useAppSelector(({ user }) => user.isViewingAsUserId);
  const { userId, xProfileGroups, loading } = own;

  // The pages, the selection and the search for unsaved changes use this list, while the draft is
  // built on the stored groups.
  const groups = useMemo((): Group[] => hooks.editProfileFieldSets(xProfileGroups), [hooks, xProfileGroups]);
  const [selectedId, setSelectedId] = useState<number>();
  // Until a page is chosen, or when the chosen group has left the list, the first group counts as
  // selected. With no groups at all this is undefined, which the code below has to allow for.
  const selected = groups.find(({ id }) => id === selectedId) ?? groups[0];
  const repeating = Boolean(selected?.repeater_enabled);
  const [isSaved, setSaved] = useState(false);
  const draft = useDraft('group', userId, xProfileGroups, () => setSaved(true), hooks.handleInputFieldCallback);
  const sets = useSetEditing(userId, selected, loading);
  const { editing, deleted } = sets;

  const pager = useRef<PagerRef>(null);
  useWhen(isSaved, () => {
    // The flag is lowered first so that the next save can raise it again; setting true over true
    // would change nothing.
    setSaved(false);
    // The callback replaces everything below: no other page is opened, and the screen does not go
    // back by itself.
    if (editSuccessCallback) return editSuccessCallback();
    // A save takes one group. If another one was changed too, its page comes next, or its changes would be lost.
    const unsaved = groups.find(({ id }) => draft.isChanged(id));
    if (!unsaved) return whenInView(navigation, navigation.goBack);
    // The id and the pager have to move together. With the ids 4, 7 and 9 and changes left in 9,
    // the id becomes 9 and the pager goes to page 2, counted from 0.
    setSelectedId(unsaved.id);
    return pager.current?.setPage(groups.indexOf(unsaved));
  });
  // All other failures are told wherever the member is by then.
  useWhenSet(own.hasFailed, () => alert(t('common:errorAlertTitle'), own.editError ?? undefined));

  useWithoutTabBar(navigation);
  // The row of groups gets the height 0 while sets are dragged or removed. Swiping is off for the
  // same time, so the member stays with the group being edited.
  useEffect(() => updateFilterHeight(editing ? 0 : LIST_FILTER_HEIGHT), [editing, updateFilterHeight]);
  useResizing();

  const { values, updates, errors } = draft;
  // Custom code receives this object and the props built on the next line, so renaming a key
  // changes what it gets.
  const state = { xProfileGroups, selectedFilter: selected?.id, values, updates, errors, repeating, editing, deleted };
  useDidUpdateHook({ ...props, ...own, config, isViewingAsUserId }, state, draft.updateStoreValues);

  const navigateToRepeater = (group: RepeaterSet) =>
    openScreen(navigation, 'ProfileGroupSingleScreen', { group, onSaved: editSuccessCallback });
  const renderPage = (group: Group) =>
    group.repeater_enabled ? (
      <RepeaterSetList
        {...{ group, editing, deleted, loading }}
        order={sets.order}
        addRepeaterLoading={own.addRepeaterLoading}
        onSelect={navigateToRepeater}
        onAdd={sets.handleAddRepeater}
        onDelete={sets.handleDeleteRepeater}
        onOrderChange={sets.handleReorderRepeater}
        containerStyle={{ backgroundColor: colors.bodyBg }}
      />
    ) : (
      <FieldsPage group={group} draft={draft} />
    );

  // In a repeater group the button starts the editing mode or, as "Done", commits it. In a plain
  // group it saves just the selected group, and does nothing while there is none.
  const button = repeating
    ? { label: t(editing ? 'common:done' : 'common:edit'), onPress: sets.editHandler }
    : { label: t('profile:save'), onPress: () => selected && draft.saveHandler(selected) };
  const backgroundColor = repeating ? colors.bodyBg : colors.bodyFrontBg;
  return (
    <View style={[styles.fill, { backgroundColor }]}>
      <BackHeader
        title={t('profile:editXprofile')}
        navigation={navigation}
        headerLeft={editing ? <HeaderButton label={t('common:cancel')} onPress={sets.cancelEdit} /> : undefined}
        headerRight={(selected || loading) && <HeaderButton {...button} isBusy={loading || draft.isSending} />}
      />
      {selected ? (
        <GroupPages
          {...{ pager, groups, selected, renderPage, backgroundColor }}
          onSelect={({ id }) => setSelectedId(id)}
          canPress={!loading}
          canSwipe={!editing}
          rowStyle={props.animatedheightStyle}
        />
      ) : loading ? (
        <ActivityIndicator size="large" color={colors.textIconColor} style={styles.fill} />
      ) : (
        own.hasFailed && <FailedView onRetry={own.retry} />
      )}
    </View>
  );
}

export default withAnimationProps<Props>(EditXprofile);

const styles = StyleSheet.create({ fill: { flex: 1 } });
