/*
 * Shows the members picked for a group, lets each be removed, and sends them one invitation
 * message. The picks live in the store, while the message is local state that starts from the kept
 * draft and is handed back to the draft hook as it changes. Pressing the button passes the create
 * action to `send`, and the hook's `isSending` and `isSent` drive the button, the text box and the
 * departure. Once `isSent` is set, a short timer runs and the screen then leaves, to the group
 * when it closes the creation form, otherwise one step back.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { whenInView, type ScreenInputs } from '@/navigation';
import { useAnimatedKeyboard } from '@/platform/keyboard';
import { useResizing } from '@/platform/softInput';
import { ActionTypes } from '@/store/actionTypes';
import { useAppSelector } from '@/store/react/useAppSelector';
import { AppButton } from '@/ui/buttons';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getGroup } from '../../cache/selectors';
import { ManageScreen } from '../../manage/components/ManageScreen';
import { openGroupAndResetStack } from '../../manage/wizard';
import { inviteActions } from '../actions';
import { InviteeRow, RemoveButton } from '../components/InviteeRow';
import { getUsersToInvite } from '../selectors';

/**
 * Milliseconds from `isSent` to the attempt to leave.
 */
const LEAVE_DELAY = 500;

/** Sends the invitations, with a message, to the members who were picked. */
export default function SubmitInviteScreen({ route, navigation }: ScreenInputs<'SubmitInvite'>) {
  const { groupId, createForm } = route.params;
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  const record = useAppSelector((state) => getGroup(state, groupId));
  // With nobody picked the selector gives an empty map, so this becomes an empty array and no rows
  // are drawn.
  const picked = [...useAppSelector((state) => getUsersToInvite(state, groupId)).values()];
  const kept = useDraft<string>(`invitation to group ${groupId}`);
  // The draft is read for the first render only; from then on the local state leads.
  const [message, setMessage] = useState(kept.draft ?? '');
  const { send, ...sending } = useFormRequest(
    [ActionTypes.GROUP_INVITE_CREATE_SUCCESS],
    [ActionTypes.GROUP_INVITE_CREATE_FAILURE],
    () => {},
    { hasToast: true },
  );
  // An emptied box is passed as undefined, not as an empty text.
  useFormDraft(kept, message || undefined, sending);
  const { isSending, isSent } = sending;
  // An effect event sees the latest `record` and `createForm` without being a dependency, so a
  // store update during the delay doesn't restart the timer. If the group isn't cached, a bare
  // object with its numeric id stands in for it.
  const leave = useEffectEvent(() =>
    createForm ? openGroupAndResetStack(record ?? { id: Number(groupId) }, navigation, dispatch) : navigation.goBack(),
  );
  useEffect(() => {
    if (!isSent) return undefined;
    const timer = setTimeout(() => whenInView(navigation, () => leave()), LEAVE_DELAY);
    // Unmounting within the delay cancels the timer, so a member who has already gone back isn't
    // moved again.
    return () => clearTimeout(timer);
  }, [isSent, navigation]);

  const invite = () => {
    const ids = picked.map(({ id }) => id);
    // The screen stays up for the delay after sending, and this keeps another press in that time
    // from inviting everybody twice.
    if (!isSent) send(inviteActions.groupInviteCreate(groupId, message, ids));
  };

  useResizing();
  const { bottom } = useSafeAreaInsets();
  const { height: keyboardHeight } = useAnimatedKeyboard();
  // The larger value wins instead of the sum: with an inset of 34, a closed keyboard gives 34 and
  // one 300 high gives 300, not 334.
  const aboveKeyboard = useAnimatedStyle(() => ({ paddingBottom: Math.max(bottom, keyboardHeight.value) }));

  return (
    <ManageScreen navigation={navigation} title="group:sendInvites">
      <ScrollView keyboardShouldPersistTaps="handled">
        {picked.map((member) => (
          <InviteeRow key={member.id} member={member}>
            <RemoveButton member={member} onPress={() => dispatch(inviteActions.groupSelectUser(groupId, member))} />
          </InviteeRow>
        ))}
      </ScrollView>
      <Animated.View style={[global.topBorder, aboveKeyboard]}>
        <View style={styles.footer}>
          <TextInput
            multiline
            value={isSent ? '' : message}
            onChangeText={setMessage}
            placeholder={t('group:inviteMessagePlaceholder')}
            placeholderTextColor={colors.descLightTextColor}
            style={[global.formInput, global.formInputText, global.formTextArea, styles.message]}
          />
          <AppButton label={t('group:inviteSend')} loading={isSending} debounce={0} onPress={invite} />
        </View>
      </Animated.View>
    </ManageScreen>
  );
}

const styles = StyleSheet.create({ footer: { gap: 12, padding: GUTTER }, message: { minHeight: 90, maxHeight: 150 } });
