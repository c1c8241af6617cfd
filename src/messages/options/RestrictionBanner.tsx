/*
 * Explains why a thread can't be written to and offers the step that fits the restriction's code.
 * A blocked member leads to the list of blocked members, an archived thread can be unarchived in
 * place, and a required friendship is handed to a part that follows the friendship's status. Other
 * codes show the message alone. Actions go through the store, and the thread passed in again
 * decides what is shown.
 */
import { useNavigation } from '@react-navigation/native';
import { use, useEffect } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';
import { useDispatch } from 'react-redux';
import type { MessageThread } from '@/api/records';
import type { TextKey } from '@/i18n';
import { shortContent } from '@/lib/text';
import { friendsActions } from '@/members/connections/actions';
import { getAnyUserRequested } from '@/members/users/actions';
import { getUsersMap } from '@/members/users/selectors';
import { openScreen } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { Icon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';
import { actionThreadRequested, threadRequested } from '../actions';
import { ConversationKeyboard } from '../thread/keyboard';
import { othersIn, restrictionOf, restrictionsTypes } from '../threads';

/**
 * Has three looks: a link when it can be pressed, a disabled link with a spinner while busy, and a
 * muted line with a check mark when there is no onPress because nothing is left to do.
 */
function Remedy({ label, isBusy = false, onPress }: { label: TextKey; isBusy?: boolean; onPress?: () => unknown }) {
  const { t, global, colors } = useLook();
  const color = onPress ? colors.linkColor : colors.descLightTextColor;
  return (
    <Pressable accessibilityRole="button" disabled={isBusy || !onPress} onPress={onPress} style={styles.remedy}>
      {isBusy && <ActivityIndicator size="small" color={color} />}
      {!onPress && <Icon fontIconName="check" size={20} tintColor={color} rtlStyleFix="handled" />}
      <Text style={[global.restrictionMessage, { color }]}>{t(label)}</Text>
    </Pressable>
  );
}

function ConnectionRemedy({ thread }: { thread: MessageThread }) {
  const dispatch = useDispatch();
  // Takes the first of the other participants. The thread's own current_user comes before the
  // logged-in user when working out who the others are. If nobody is left, nothing is fetched or
  // shown.
  const memberId = useAppSelector(
    ({ user }) => othersIn(thread, thread.current_user ?? user.userObject?.id)[0]?.user_id,
  );
  // The lookup uses a string key, so an id of 7 is sought as '7'.
  const member = useAppSelector((state) => getUsersMap(state).get(String(memberId)));
  // These flags belong to friend requests in general, not to this member, so a request running
  // elsewhere makes the button busy too.
  const friendRequestLoading = useAppSelector(({ friendRequests: { create, modify } }) =>
    Boolean(create.loading || modify.acceptLoading),
  );
  const status = member?.friendship_status;

  // Having thread among the dependencies asks for the member again whenever the thread object is
  // replaced, which keeps the friendship status current.
  useEffect(() => {
    if (memberId) dispatch(getAnyUserRequested(memberId));
  }, [dispatch, memberId, thread]);

  // Without live messaging nothing else would lift the restriction.
  useEffect(() => {
    // Depends on the thread's id, not the object. A reloaded thread is a new object, and depending
    // on it could reload the thread over and over while the status stays 'is_friend'.
    if (status === 'is_friend') dispatch(threadRequested(thread.id));
  }, [dispatch, status, thread.id]);

  // The member isn't in the store until the request above has been answered.
  if (!member) return null;
  if (status === 'pending') return <Remedy label="messages:requestSent" />;
  if (status === 'not_friends')
    return (
      <Remedy
        label="messages:sendConnectionRequest"
        isBusy={friendRequestLoading}
        onPress={() => dispatch(friendsActions.friendRequestCreate(member.id))}
      />
    );
  // A status not handled here gets no button, 'is_friend' included, as the thread is being
  // reloaded then.
  if (status !== 'awaiting_response') return null;
  const accept = () => dispatch(friendsActions.friendRequestModify(member.friendship_id ?? 0, member.id, 'accept'));
  return <Remedy label="messages:acceptConnectRequest" isBusy={friendRequestLoading} onPress={accept} />;
}

/** Stands in the composer's place: why nothing can be written here, and what may change that. */
export function RestrictionBanner({ thread }: { thread: MessageThread }) {
  const { global } = useLook();
  const dispatch = useDispatch();
  const navigation = useNavigation();
  // The empty object lets this work when there is no restriction: code and message are then
  // undefined.
  const { code, message } = restrictionOf(thread.can_send_message) ?? {};
  // The state is shared by several thread actions, so the action's name is compared as well before
  // the unarchive button shows a spinner.
  const { loading: actionThreadLoading, action: actionThreadAction } = useAppSelector(
    (state) => state.thread.actionThread,
  );
  const { hideKeyboard } = use(ConversationKeyboard);
  // The banner has no text field, so a keyboard left open by the composer is put away.
  useEffect(() => hideKeyboard(), [hideKeyboard]);

  return (
    <View style={styles.banner}>
      <Text style={global.restrictionMessage}>{shortContent(message)}</Text>
      {code === restrictionsTypes.userBlocked && (
        <Remedy label="messages:viewBlockedMembers" onPress={() => openScreen(navigation, 'BlockedUsers')} />
      )}
      {code === restrictionsTypes.friendshipRequired && <ConnectionRemedy thread={thread} />}
      {code === restrictionsTypes.archivedConversation && (
        <Remedy
          label="messages:unarchiveConversation"
          isBusy={Boolean(actionThreadLoading) && actionThreadAction === 'hide_thread'}
          onPress={() => dispatch(actionThreadRequested(thread.id, 'hide_thread', 0))}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { paddingTop: 16, paddingBottom: 10 },
  remedy: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, minHeight: 44 },
});
