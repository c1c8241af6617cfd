/*
 * Deletes a group once the organizer has ticked that the consequences are understood, and then
 * leaves by rewriting the navigation stack. The button sends the request, its success sets
 * isDeleted, and an effect waits a moment before it resets the routes. A second box, for deleting
 * the forum too, appears if the group had a forum when the screen opened.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { isSameId, type Id } from '@/lib/id';
import { resetCommand, routeOf, whenInView, type Navigation, type ScreenInputs } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton, CheckBox } from '@/ui/buttons';
import { warningInkOn } from '@/ui/buttons/AppButton';
import { FontWeights, GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getGroup } from '../../cache/selectors';
import { manageActions } from '../actions';
import { ManageScreen } from '../components/ManageScreen';
import { isDirectory } from '../wizard';

/**
 * In milliseconds, counted from the success of the deletion.
 */
const LEAVE_DELAY = 500;

/** Shows the directory, and leaves no screen of the deleted group to go back to. */
function leaveToDirectory(navigation: Navigation, deletedId: Id) {
  const open = navigation.getState().routes;
  // Some screens get the group's id in their params, others the whole group, so both places are
  // looked at.
  const isOfGroup = ({ params }: { params?: { groupId?: Id; group?: { id?: Id } } }) =>
    isSameId(params?.groupId ?? params?.group?.id, deletedId);
  // Cuts at the lowest screen of the group, and so drops whatever was opened above it, too. This
  // screen has the id in its own params, which ensures a match; with -1, slice would take off just
  // the last route.
  const before = open.slice(0, open.findIndex(isOfGroup));
  const directory = before.findLastIndex(isDirectory);
  // With profile, directory, group and this screen open, profile and directory remain. With
  // profile, group and this screen there is no directory to return to, so a new GroupsScreen is
  // put on top of the profile. Screens between the directory and the group are dropped.
  const routes = directory < 0 ? [...before, routeOf('GroupsScreen')] : before.slice(0, directory + 1);
  navigation.dispatch(resetCommand(routes));
}

export default function GroupManageDeleteScreen({ route, navigation }: ScreenInputs<'GroupManageDelete'>) {
  const { groupId } = route.params;
  const { t, global, colors } = useLook();
  const ink = warningInkOn(colors);
  // Kept from the start, since the deletion takes the record away.
  const [hasForum] = useState(useAppSelector((state) => typeof getGroup(state, groupId)?.forum === 'number'));
  const [isUnderstood, setIsUnderstood] = useState(false);
  const [withForum, setWithForum] = useState(false);
  const [isDeleted, setIsDeleted] = useState(false);

  // Success only marks the group as deleted here; the effect below does the leaving.
  const { send, isSending } = useFormRequest(
    [ActionTypes.GROUP_DELETE_SUCCESS],
    [ActionTypes.GROUP_DELETE_FAILURE],
    () => setIsDeleted(true),
    { hasToast: true },
  );
  // isDeleted is never set back, so the leaving is scheduled once unless a dependency changes. The
  // cleanup stops the timer if the screen goes away before it fires.
  useEffect(() => {
    if (!isDeleted) return undefined;
    const leave = () => whenInView(navigation, () => leaveToDirectory(navigation, groupId));
    const timer = setTimeout(leave, LEAVE_DELAY);
    return () => clearTimeout(timer);
  }, [isDeleted, navigation, groupId]);

  // The button isn't disabled while the first box is empty, so this check is what holds the
  // request back. It also stops a second deletion during the wait before leaving.
  const remove = () => {
    // Without a forum the second box isn't shown, and withForum keeps its initial false.
    if (isUnderstood && !isDeleted) send(manageActions.groupDeleteRequested(groupId, withForum));
  };
  const box = {
    align: 'right',
    tintColor: colors.primaryColor,
    labelStyle: [global.radioBoxTitle, styles.label],
    uncheckedTextStyle: styles.unchecked,
  };

  return (
    <ManageScreen navigation={navigation} title="group:itemDelete">
      <View style={[styles.boxes, { backgroundColor: colors.bodyBg }]}>
        <CheckBox
          {...box}
          label={t('group:understandStatement')}
          isChecked={isUnderstood}
          onPress={setIsUnderstood}
          style={styles.box}
        />
        {hasForum && (
          <CheckBox
            {...box}
            label={t('group:deleteForum')}
            isChecked={withForum}
            onPress={setWithForum}
            style={[styles.box, global.topBorder]}
          />
        )}
      </View>
      <AppButton
        isSecondary
        label={t('group:deleteGroup')}
        labelStyle={[styles.delete, { color: ink }]}
        spinnerColor={ink}
        loading={isSending}
        debounce={0}
        onPress={remove}
        style={styles.button}
      />
    </ManageScreen>
  );
}

const styles = StyleSheet.create({
  boxes: { margin: GUTTER, marginBottom: 24, paddingHorizontal: GUTTER, borderRadius: 12 },
  box: { paddingVertical: 14 },
  label: { fontSize: 17 },
  unchecked: { opacity: 0.5 },
  delete: { fontWeight: FontWeights.bold },
  button: { marginHorizontal: GUTTER },
});
