/*
 * Draws a translated message under a header that holds just a back button, coloured to be read on
 * the page.
 */
import { backButton } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { headerIconOnPage } from '@/ui/header/headerIconOnPage';
import { useScreenProps } from '../screens/screenProps';
import type { ScreenInputs } from '../screens/screenOptions';
import { MessageScreen } from './MessageScreen';

/** For links to what the site has no more. */
export const ContentUnavailableScreen = ({ navigation }: ScreenInputs) => {
  const { t, colors } = useScreenProps(['t', 'colors']);
  const back = backButton({ navigation, headerColor: headerIconOnPage(colors), colors });
  return (
    <MessageScreen
      title={t('empty:contentUnavailableTitle')}
      text={t('empty:contentUnavailableDesc')}
      header={<FakeHeader headerLeft={back} />}
    />
  );
};
// The navigator's own header is off because the screen draws FakeHeader itself; otherwise two
// headers would stand one above the other.
ContentUnavailableScreen.options = { headerShown: false };
