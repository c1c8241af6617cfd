import { useScreenProps } from '../screens/screenProps';
import type { ScreenInputs } from '../screens/screenOptions';
import { backButton, FakeHeader } from '../parts';
import { MessageScreen } from './MessageScreen';

/** For links to what the site has no more. */
export const ContentUnavailableScreen = ({ navigation }: ScreenInputs) => {
  const { t, global, colors } = useScreenProps(['t', 'global', 'colors']);
  const back = backButton({ navigation, headerColor: colors.headerIconColor, colors });
  return (
    <MessageScreen
      title={t('empty:contentUnavailableTitle')}
      text={t('empty:contentUnavailableDesc')}
      header={<FakeHeader global={global} headerLeft={back} />}
    />
  );
};
ContentUnavailableScreen.options = { headerShown: false };
