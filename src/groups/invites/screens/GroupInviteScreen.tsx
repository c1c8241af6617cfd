import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import { encodeEnt, titleTrim } from '@/lib/text';
import { TabLinks, type TabLink } from '@/members/tabs/components/TabLinks';
import { navigateCommand, openScreen, useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { BackHeader } from '@/ui/header/BackHeader';

/** Custom code that shows the screen inside its own may name the group itself. */
interface Props extends ScreenInputs<'GroupInvite'> {
  /** A view model has a title; the record that a link brings has a name. */
  group?: { title?: string; name?: string };
  groupId?: Id;
}

/** The menu of a group's invitations. */
export default function GroupInviteScreen({ route: { params = {} }, navigation, ...given }: Props) {
  const { group = params.group, groupId = params.groupId ?? 0 } = given;
  const { title, name }: NonNullable<Props['group']> = group ?? {};
  const { t } = useTranslation();
  useWithoutTabBar(navigation);

  const links: TabLink[] = [
    {
      icon: { fontIconName: 'user-plus', weight: 400 },
      label: t('group:sendInviteLabel'),
      onPress: () => {
        const chosen = { group, groupId, createForm: params.createForm ?? false };
        // An invitation may be begun above the picker that is open.
        navigation.dispatch(navigateCommand({ name: 'SelectGroupMembers', params: chosen }, false));
      },
    },
    {
      icon: { fontIconName: 'user-clock', weight: 400 },
      label: t('group:pending'),
      onPress: () => openScreen(navigation, 'PendingInvites', { group, groupId }),
    },
  ];
  return (
    <View style={styles.screen}>
      <BackHeader navigation={navigation} title={t('group:invites')} backText={title ?? titleTrim(encodeEnt(name))} />
      <TabLinks links={getExternalCodeSetup().socialGroupSingleApi.sendInvitesTabFilter(links)} topSeparator={false} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
