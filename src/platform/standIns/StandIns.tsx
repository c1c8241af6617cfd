import { useSyncExternalStore } from 'react';
import { Modal } from 'react-native';
import { currentQuestion, dismissQuestion, onQuestionsChange } from './questions';
import { QuestionWindow } from './QuestionWindow';

/** Everything that the phone itself would draw over the app. */
export function StandIns() {
  const question = useSyncExternalStore(onQuestionsChange, currentQuestion, currentQuestion);
  if (!question) return null;
  const leave = () => dismissQuestion(question);
  return (
    <Modal
      key={question.id}
      visible
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType="fade"
      aria-label={question.title || question.message}
      onRequestClose={leave}
    >
      <QuestionWindow question={question} onLeave={leave} />
    </Modal>
  );
}
