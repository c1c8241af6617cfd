/*
 * Lists the sent invitations and lets the member revoke those not yet accepted. The rows come from
 * the store: opening the screen, regaining the connection, retrying and pulling down all dispatch
 * `load`. Revoking goes through `useRequest`, which pairs the action with its outcome, while the
 * reducer removes the row. Failures are told by an alert, unless the list is empty and can show
 * the error in its own place.
 */
import { use, useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, TouchableOpacity, View } from 'react-native';
import type { EmailInvite } from '@/api/records';
import type { Id } from '@/lib/id';
import type { ScreenInputs } from '@/navigation';
import { isOfType, type Action } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { useRequest } from '@/store/react/useRequest';
import { AppList } from '@/ui/lists';
import { SpinnerRow } from '@/ui/loaders';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { useFormatDate } from '@/ui/react/useFormatDate';
import { usePrevious } from '@/ui/react/usePrevious';
import { linesOf } from '@/ui/react/useHasLargeText';
import { useLook } from '@/ui/theme/look';
import { ToastContext } from '@/ui/toasts';
import { SettingsPage, usePageMargins } from '../../components/SettingsPage';
import { inviteActions } from '../actions';

interface RowProps {
  invite: EmailInvite;
  /** The invitation that is being revoked. One goes at a time. */
  busyId: Id | undefined;
  onRevoke: (id: Id) => void;
}

/**
 * An accepted invitation shows its status instead of a button, and the one being revoked shows a
 * spinner. The other rows keep their buttons, disabled until the request ends. The button's label
 * names the invitation, by the email address if there is no name, because its visible text is the
 * same in each row.
 */
const InviteRow = ({ invite: { id, name, email, date, status }, busyId, onRevoke }: RowProps) => {
  const { t, global, colors } = useLook();
  const formatDate = useFormatDate();
  return (
    <View style={[global.tabLinksContainer, styles.row]}>
      <View style={styles.texts}>
        <Text numberOfLines={linesOf(1)} style={global.itemTitle}>
          {name}
        </Text>
        <Text numberOfLines={linesOf(1)} style={global.inviteLinkLabel}>
          {email}
        </Text>
        {date ? <Text style={global.itemMeta}>{`${t('emailInvites:sent')} ${formatDate(date)}`}</Text> : null}
      </View>
      {status === 'accepted' && <Text style={global.inviteLinkLabel}>{t('emailInvites:accepted')}</Text>}
      {busyId === id && <ActivityIndicator color={colors.textIconColor} />}
      {status !== 'accepted' && busyId !== id && (
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel={`${t('emailInvites:revokeInvite')}: ${name ?? email}`}
          disabled={busyId !== undefined}
          hitSlop={14}
          onPress={() => onRevoke(id)}
        >
          <Text style={global.emailInvitesRevokeButtonText}>{t('emailInvites:revokeInvite')}</Text>
        </TouchableOpacity>
      )}
    </View>
  );
};

export default function EmailInvitesSentScreen(props: ScreenInputs) {
  const { t, colors } = useLook();
  const { showToast } = use(ToastContext);
  const { load, revoke } = useActions(inviteActions);
  const { data, loading, error } = useAppSelector((state) => state.emailInvites);
  const online = useOnline();
  // While offline nothing is requested. The effect runs again once `online` turns true.
  useEffect(() => {
    if (online) load();
  }, [online, load]);

  // Tells a load that has just failed from an old error that was in the store when the screen
  // opened.
  const wasLoading = usePrevious(loading);
  const tellFailure = useEffectEvent(() => {
    // Without rows, the list itself says that it failed.
    if (wasLoading && error && data?.length) AppAlert.alert(t('emailInvites:fetchInviteFailTitle'), error);
  });
  // Depends on `loading` alone, so the check runs when a load starts or ends. As an effect event,
  // `tellFailure` still reads the newest error and rows, which then needn't be dependencies.
  useEffect(() => tellFailure(), [loading]);

  const [revokedId, setRevokedId] = useState<Id>();
  // Serves late answers too, and such an answer may be a success. The type check skips those and
  // also makes `error` readable.
  const tellRefusal = (answer: Action) => {
    if (isOfType(answer, ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_FAILURE))
      AppAlert.alert(t('emailInvites:revokeInviteFailTitle'), answer.error);
  };
  const { send, isSending } = useRequest(
    [ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_SUCCESS],
    [ActionTypes.EMAIL_INVITE_REVOKE_REQUEST_FAILURE],
    {
      // The row needs no handling here, since the reducer drops it on the same action.
      onSuccess: () => showToast(t('emailInvites:revokeSuccess')),
      onRefusal: tellRefusal,
      onLate: tellRefusal,
    },
  );
  // `revokedId` isn't cleared after a request, so only together with `isSending` does it mark a
  // busy row.
  const busyId = isSending ? revokedId : undefined;
  const onRevoke = (id: Id) => {
    send(() => revoke(id));
    setRevokedId(id);
  };

  // `extraData` makes the rows render again when `busyId` changes, as `data` stays the same then.
  // An error counts as `failed` only without rows, so a failed refresh leaves the old ones
  // visible. `loaded` tests for `null`, which lets an empty list show its own text.
  return (
    <SettingsPage {...props} title="emailInvites:sentInvites">
      <AppList<EmailInvite>
        {...usePageMargins(props.route)}
        data={data ?? undefined}
        extraData={busyId}
        renderItem={({ item }) => <InviteRow invite={item} {...{ busyId, onRevoke }} />}
        emptyText={{ title: t('emailInvites:emptyInvites'), icon: { fontIconName: 'envelope-open', weight: 400 } }}
        placeholder={<SpinnerRow />}
        loaded={data !== null}
        refreshing={loading}
        failed={Boolean(error) && !data?.length}
        onRetry={() => load()}
        onRefresh={() => load()}
        refreshColor={colors.textIconColor}
      />
    </SettingsPage>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, padding: 15, marginBottom: 10 },
  texts: { flex: 1, gap: 3 },
});
