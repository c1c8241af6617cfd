import { Text } from 'react-native';
import { useDispatch } from 'react-redux';
import { withRichText } from '@/content/editor/context';
import { openGroupSingleScreen, type ParamsOf, type ScreenInputs } from '@/navigation';
import { alert } from '@/platform/alert';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BackHeader } from '@/ui/header/BackHeader';
import { useLook } from '@/ui/theme/look';
import { RecipientStrip, RecipientTag } from '../../picker/RecipientPicker';
import { Conversation } from '../../thread/components/Conversation';
import { HeaderButton } from '../../thread/components/ConversationHeader';
import { groupMessageUnselectAllMembers } from '../actions';
import { PRIVATELY } from '../kinds';

const sentTexts = {
  all: { open: 'group:messageSentAllMembers', private: 'group:messageSentAllMembersPrivate' },
  individual: { open: 'group:messageSentSpecificMember', private: 'group:messageSentSpecificMemberPrivate' },
} as const;

type Props = ScreenInputs<'GroupMessageCreatePostScreen'> & ParamsOf<'GroupMessageCreatePostScreen'>;

/** A message to all or some members of a group. */
function GroupMessageCreatePostScreen({ navigation, route, ...given }: Props) {
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  const settings = useAppSelector(getPlatformSettings);
  const params = { ...given, ...route.params };
  const { group, groupId = group?.id ?? 0, initialUsers = [], isAllSelected } = params;
  const users = isAllSelected ? 'all' : 'individual';
  const type = params.groupMessagePrivacy?.value ?? 'open';
  const count = initialUsers.length;

  const cancel = () => {
    dispatch(groupMessageUnselectAllMembers(groupId));
    if (group) openGroupSingleScreen(navigation, group);
    else navigation.goBack();
  };

  const recipients = () => {
    if (params.messageTypeKey === PRIVATELY)
      return (
        <Text style={[global.text, { color: colors.linkColor }]}>
          {t('group:messageSendSellectedMembers', { count })}
        </Text>
      );
    if (!isAllSelected)
      return initialUsers.map((person, at) => (
        <RecipientTag key={person.id} person={person} hasComma={at < count - 1} />
      ));
    return (
      <Text style={global.itemMeta}>
        {t(Number(group?.members_count) > 1 ? 'group:messageSendAllMembers' : 'group:messageSendNoOtherMembers')}
      </Text>
    );
  };

  return (
    <Conversation
      isNewMessage
      showsPanel
      address={{ group_id: groupId, type, users, users_list: initialUsers.map(({ id }) => id) }}
      photosEnabled={Boolean(group?.create_media && settings[Settings.ENABLE_GROUP_MEDIA])}
      videosEnabled={Boolean(group?.create_video && settings[Settings.ENABLE_GROUP_VIDEO])}
      docsEnabled={Boolean(group?.create_document && settings[Settings.ENABLE_GROUP_DOCS])}
      gifsEnabled={Boolean(settings[Settings.ENABLE_GROUP_ACTVITY_GIFS])}
      onSent={() => alert(t('toasts:groupMessageSuccess'), t(sentTexts[users][type], { count }))}
      header={
        !params.hideNavigationHeader && (
          <BackHeader
            navigation={navigation}
            title={params.screenTitle ?? t('group:filterMessages')}
            headerLeft={params.hideBackButton ? null : undefined}
            headerRight={
              !(given.hideCancelButton ?? params.hideCancelButton) && (
                <HeaderButton label={t('common:cancel')} onPress={cancel} />
              )
            }
          />
        )
      }
      picker={<RecipientStrip hasLabel={!isAllSelected}>{recipients()}</RecipientStrip>}
    />
  );
}

export default withRichText(GroupMessageCreatePostScreen);
