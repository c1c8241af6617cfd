import { StyleSheet, View } from 'react-native';
import { useTranslation } from '@/i18n';
import { useDeeplinkClickHandler, useWithoutTabBar, type ScreenInputs } from '@/navigation';
import { BackHeader } from '@/ui/header/BackHeader';
import { ViewXprofile } from '../view/ViewXprofile';

/** The fields that the app has of a member, without the header card. Only custom code opens it. */
export default function ViewXprofileScreen({ navigation, route }: ScreenInputs<'ViewXprofile'>) {
  const { t } = useTranslation();
  const { attemptDeepLink } = useDeeplinkClickHandler(navigation);
  useWithoutTabBar(navigation);
  return (
    <View style={styles.screen}>
      <BackHeader title={t('profile:viewXprofile')} navigation={navigation} />
      <ViewXprofile attemptDeepLink={attemptDeepLink} contentContainerStyle={styles.content} {...route.params} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 }, content: { paddingTop: 20 } });
