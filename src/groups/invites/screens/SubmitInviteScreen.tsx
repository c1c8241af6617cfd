import { useEffect, useEffectEvent, useState } from 'react';
import { ScrollView, StyleSheet, TextInput, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useDispatch } from 'react-redux';
import { whenInView, type ScreenInputs } from '@/navigation';
import { useAnimatedKeyboard } from '@/platform/keyboard';
import { useResizing } from '@/platform/softInput';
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

const LEAVE_DELAY = 500;

/** Sends the invitations, with a message, to the members who were picked. */
export default function SubmitInviteScreen({ route, navigation }: ScreenInputs<'SubmitInvite'>) {
  const { groupId, createForm } = route.params;
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  const record = useAppSelector((state) => getGroup(state, groupId));
  const picked = [...useAppSelector((state) => getUsersToInvite(state, groupId)).values()];
  const { loading, success } = useAppSelector(({ groupInvites }) => groupInvites.create);
  const [message, setMessage] = useState('');

  // An earlier visit's success stays in the store, so only one that follows a press here counts.
  const [hasPressed, setHasPressed] = useState(false);
  const isSent = hasPressed && Boolean(success);
  const leave = useEffectEvent(() =>
    createForm ? openGroupAndResetStack(record ?? { id: Number(groupId) }, navigation, dispatch) : navigation.goBack(),
  );
  useEffect(() => {
    if (!isSent) return undefined;
    const timer = setTimeout(() => whenInView(navigation, () => leave()), LEAVE_DELAY);
    return () => clearTimeout(timer);
  }, [isSent, navigation]);

  const send = () => {
    if (loading || isSent) return;
    dispatch(
      inviteActions.groupInviteCreate(
        groupId,
        message,
        picked.map(({ id }) => id),
      ),
    );
    setHasPressed(true);
  };

  useResizing();
  const { bottom } = useSafeAreaInsets();
  const { height: keyboardHeight } = useAnimatedKeyboard();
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
          <AppButton label={t('group:inviteSend')} loading={loading} debounce={0} onPress={send} />
        </View>
      </Animated.View>
    </ManageScreen>
  );
}

const styles = StyleSheet.create({ footer: { gap: 12, padding: GUTTER }, message: { minHeight: 90, maxHeight: 150 } });
