import { Fragment, useSyncExternalStore } from 'react';
import { Modal, Platform, StyleSheet, View } from 'react-native';
import { BannerRow } from './BannerRow';
import { banners } from './banners';
import { currentQuestion, dismissQuestion, questions } from './questions';
import { QuestionWindow } from './QuestionWindow';
import { windows } from './windows';

const Windows = () =>
  useSyncExternalStore(windows.onChange, windows.all).map(({ id, content }) => <Fragment key={id}>{content}</Fragment>);

const Banners = () => (
  <View style={styles.banners}>
    {useSyncExternalStore(banners.onChange, banners.all).map((banner) => (
      <BannerRow key={banner.id} banner={banner} />
    ))}
  </View>
);

// In the browser a window takes keys and has its role only once it stands still.
const animationType = Platform.OS === 'web' ? 'none' : 'fade';

function Questions() {
  const question = useSyncExternalStore(questions.onChange, currentQuestion);
  if (!question) return null;
  const leave = () => dismissQuestion(question);
  return (
    <Modal
      key={question.id}
      visible
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={animationType}
      aria-label={question.title || question.message}
      onRequestClose={leave}
    >
      <QuestionWindow question={question} onLeave={leave} />
    </Modal>
  );
}

/**
 * Everything that the phone itself would draw over the app. In the browser a question is the page's open dialog, under
 * its title, with a button for each choice; a notification has the role "alert".
 */
export const StandIns = () => (
  <>
    <Windows />
    <Banners />
    <Questions />
  </>
);

const styles = StyleSheet.create({
  banners: { position: 'absolute', top: 0, start: 8, end: 8, pointerEvents: 'box-none' },
});
