/*
 * Shows the screen for writing to all or some members of a group. The recipients come with the
 * parameters and can't be changed here. From the parameters the screen derives the address, the
 * draft and the permitted media, and hands them to `Conversation` together with the header and the
 * strip of recipients. Cancelling drops the draft and clears the group's selection in the store
 * before the screen is left.
 */
import { Text } from 'react-native';
import { useDispatch } from 'react-redux';
import { withRichText } from '@/content/editor/context';
import type { Id } from '@/lib/id';
import { openGroupSingleScreen, type Navigation, type ParamsOf, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BackHeader } from '@/ui/header/BackHeader';
import { HeaderTextButton } from '@/ui/header/HeaderTextButton';
import { useLook } from '@/ui/theme/look';
import { RecipientStrip, RecipientTag } from '../../picker/RecipientPicker';
import { Conversation } from '../../thread/components/Conversation';
import { useMessageDraft } from '../../thread/useMessageDraft';
import { groupMessageUnselectAllMembers } from '../actions';
import { getGroupMessageId, PRIVATELY } from '../kinds';

/**
 * Keys of translations, looked up by audience and then by type: chosen members and a private
 * message give `group:messageSentSpecificMemberPrivate`.
 */
const sentTexts = {
  all: { open: 'group:messageSentAllMembers', private: 'group:messageSentAllMembersPrivate' },
  individual: { open: 'group:messageSentSpecificMember', private: 'group:messageSentSpecificMemberPrivate' },
} as const;

type Params = ParamsOf<'GroupMessageCreatePostScreen'>;

/**
 * `hides` collects the remaining parameters, of which only those that hide something are read.
 */
function GroupMessageHeader({
  navigation,
  group,
  groupId,
  screenTitle,
  onCancel,
  ...hides
}: Params & { navigation: Navigation; groupId: Id; onCancel: () => void }) {
  const { t } = useLook();
  const dispatch = useDispatch();
  const unselectGroupMembersAfterMessageSent = () => dispatch(groupMessageUnselectAllMembers(groupId));
  if (hides.hideNavigationHeader) return null;

  // Draft and selection are cleared first, then the screen is left: to the group if it is known as
  // a record, or one step back if there is only its id.
  const cancel = () => {
    onCancel();
    unselectGroupMembersAfterMessageSent();
    if (group) openGroupSingleScreen(navigation, group);
    else navigation.goBack();
  };
  return (
    <BackHeader
      navigation={navigation}
      title={screenTitle ?? t('group:filterMessages')}
      headerLeft={hides.hideBackButton ? null : undefined}
      headerRight={
        !hides.hideCancelButton && <HeaderTextButton hitSlop={12} label={t('common:cancel')} onPress={cancel} />
      }
    />
  );
}

interface RecipientsProps extends Pick<Params, 'group' | 'initialUsers'> {
  groupUsers: keyof typeof sentTexts;
  showNamesAsHeadcount: boolean;
}

/** Whom the message is for. That can't be changed here. */
function GroupRecipients({ group, initialUsers = [], groupUsers, showNamesAsHeadcount }: RecipientsProps) {
  const { t, global, colors } = useLook();
  const count = initialUsers.length;
  // Comes before the other cases, so a headcount is shown whatever `groupUsers` says.
  if (showNamesAsHeadcount)
    return (
      <Text style={[global.text, { color: colors.linkColor }]}>
        {t('group:messageSendSellectedMembers', { count })}
      </Text>
    );
  // A comma follows each name but the last: of three people, those at 0 and 1 get one.
  if (groupUsers === 'individual')
    return initialUsers.map((person, at) => <RecipientTag key={person.id} person={person} hasComma={at < count - 1} />);
  // Without a group the count becomes NaN, which is not above 1, so the text for no other members
  // is chosen.
  return (
    <Text style={global.itemMeta}>
      {t(Number(group?.members_count) > 1 ? 'group:messageSendAllMembers' : 'group:messageSendNoOtherMembers')}
    </Text>
  );
}

type Props = ScreenInputs<'GroupMessageCreatePostScreen'> & Params;

/** A message to all or some members of a group. */
function GroupMessageCreatePostScreen({ navigation, route, ...given }: Props) {
  const { t } = useLook();
  const settings = useAppSelector(getPlatformSettings);
  // Parameters of the route win over props of the same name. `hideCancelButton` is the exception:
  // the header takes the prop first.
  const params = { ...given, ...route.params };
  const { group, groupId = group?.id ?? 0, initialUsers = [], isAllSelected } = params;
  const groupUsers = isAllSelected ? 'all' : 'individual';
  // Without a chosen privacy the message is open, in the address as well as in the text shown
  // after sending.
  const type = params.groupMessagePrivacy?.value ?? 'open';
  const count = initialUsers.length;
  const displayRecipientsAsHeadcount = params.messageTypeKey === PRIVATELY;
  // The ids are listed even if `users` is `all`.
  const address = { group_id: groupId, type, users: groupUsers, users_list: initialUsers.map(({ id }) => id) } as const;
  // If the text was begun for other recipients, the second id names that earlier draft, so the
  // message can go on after people were added. Without `begunFor` it is undefined.
  const { begunFor } = params;
  const { kept, drop } = useMessageDraft(
    getGroupMessageId({ params }),
    begunFor && getGroupMessageId({ params: { ...params, initialUsers: begunFor } }),
  );

  // Photos, videos and documents need both the group's permission and the site's setting, so
  // without a `group` they are off. GIFs depend on the setting alone.
  return (
    <Conversation
      isNewMessage
      showsPanel
      address={address}
      kept={kept}
      photosEnabled={Boolean(group?.create_media && settings[Settings.ENABLE_GROUP_MEDIA])}
      videosEnabled={Boolean(group?.create_video && settings[Settings.ENABLE_GROUP_VIDEO])}
      docsEnabled={Boolean(group?.create_document && settings[Settings.ENABLE_GROUP_DOCS])}
      gifsEnabled={Boolean(settings[Settings.ENABLE_GROUP_ACTVITY_GIFS])}
      onSent={() => alert(t('toasts:groupMessageSuccess'), t(sentTexts[groupUsers][type], { count }))}
      header={
        <GroupMessageHeader
          {...params}
          {...{ navigation, groupId }}
          onCancel={drop}
          hideCancelButton={given.hideCancelButton ?? params.hideCancelButton}
        />
      }
      picker={
        <RecipientStrip hasLabel={!isAllSelected}>
          <GroupRecipients
            {...{ group, initialUsers, groupUsers }}
            showNamesAsHeadcount={displayRecipientsAsHeadcount}
          />
        </RecipientStrip>
      }
    />
  );
}

export default withRichText(GroupMessageCreatePostScreen);
