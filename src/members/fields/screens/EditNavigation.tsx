import { StackActions } from '@react-navigation/native';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { openScreen, useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { getPlatformSettings, Settings } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BackHeader } from '@/ui/header/BackHeader';
import { TabLinks } from '../../tabs/components/TabLinks';

const rows = [
  { route: 'EditXprofile', label: 'profile:edit', icon: { fontIconName: 'edit', weight: 400, size: 25 } },
  {
    route: 'PhotoXprofile',
    label: 'profile:profilePhoto',
    icon: { fontIconName: 'user', weight: 500, size: 21 },
    hiddenBy: Settings.DISABLE_PROFILE_AVATAR_UPLOADS,
  },
  {
    route: 'CoverXprofile',
    label: 'profile:profileCover',
    icon: { fontIconName: 'image', weight: 400 },
    hiddenBy: Settings.DISABLE_PROFILE_COVER_IMAGE_UPLOADS,
  },
] as const;

/** What a member can change of their profile. Where that is only the fields, their editor takes its place. */
export default function EditNavigation({ navigation }: ScreenInputs<'EditNavigation'>) {
  const { t } = useTranslation();
  const settings = useAppSelector(getPlatformSettings);
  const links = rows
    .filter((row) => !('hiddenBy' in row && settings[row.hiddenBy]))
    .map(({ route, label, icon }) => ({ icon, label: t(label), onPress: () => openScreen(navigation, route) }));

  const hasOnlyFields = links.length === 1;
  useEffect(() => {
    if (hasOnlyFields) navigation.dispatch(StackActions.replace('EditXprofile'));
  }, [hasOnlyFields, navigation]);
  useWithoutTabBar(navigation);

  return (
    <View style={styles.screen}>
      <BackHeader title={t('profile:editXprofile')} navigation={navigation} />
      <TabLinks links={links} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
