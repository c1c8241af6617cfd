/*
 * Lists the ways to invite somebody: writing new invitations by e-mail, looking at those already
 * sent and, where the app may be shared, passing on its link. The rows only open other screens or
 * hand over to the sharing helper, so nothing is loaded or sent from here. A user in the route's
 * parameters serves only to name the back button.
 */
import { useTranslation } from '@/i18n';
import { titleTrim } from '@/lib/text';
import { selectUser } from '@/members/users/selectors';
import { openScreen, openShareAppLink, type ScreenInputs } from '@/navigation';
import { Features, getAppSharing, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { SettingsList } from '@/ui/settingsList';
import { Hint } from '../../components/formParts';
import { ScrollingPage } from '../../components/SettingsPage';
import { useListLook } from '../../components/useListLook';

export default function ProfileInvites({ navigation, route }: ScreenInputs<'ProfileInvites'>) {
  const { t } = useTranslation();
  const { listProps, itemProps, iconOf } = useListLook();
  // Without a user in the route the selector isn't called. An absent or empty name ends as
  // undefined in backText, never as an empty string.
  const name = useAppSelector((state) => route.params?.user && selectUser(state, { route }, 'user')?.profile_name);
  // False while the feature is off, otherwise the sharing setup, which may still lack a link;
  // hence the row tests both.
  const sharing = useAppSelector((state) => isFeatureEnabled(state)(Features.SHAREAPPLINK) && getAppSharing(state));

  return (
    <ScrollingPage {...{ navigation, route }} title="profile:emailInvites" backText={titleTrim(name) || undefined}>
      <Hint>{t('emailInvites:inviteMessage')}</Hint>
      <SettingsList {...listProps}>
        <SettingsList.Item
          {...itemProps}
          icon={iconOf('paper-plane')}
          title={t('emailInvites:sendInvites')}
          onPress={() => openScreen(navigation, 'EmailInvitesSendScreen')}
        />
        <SettingsList.Item
          {...itemProps}
          icon={iconOf('envelope-open')}
          title={t('emailInvites:sentInvites')}
          onPress={() => openScreen(navigation, 'EmailInvitesSentScreen')}
        />
        {sharing && sharing.link ? (
          <SettingsList.Item
            {...itemProps}
            icon={iconOf('link')}
            title={t('emailInvites:inviteUsingLink')}
            onPress={() => openShareAppLink(sharing)}
          />
        ) : null}
      </SettingsList>
    </ScrollingPage>
  );
}
