import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import { getCourseTree } from '@/learn/course/selectors';
import { useCompleteLabels } from '@/learn/labels';
import { lessonActions, topicActions } from '@/learn/step/actions';
import { lessonRefusal, topicRefusal } from '@/learn/step/rules';
import { getLessonTopics } from '@/learn/step/selectors';
import { areCompleted } from '@/learn/tree/progress';
import { makeLookUpTable } from '@/learn/tree/studyOrder';
import { _topicToViewModel, lessonToViewModel } from '@/learn/viewModels';
import type { Id } from '@/lib/id';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { ParentRecords } from './parent';

/** "Continue" below the results: it completes the lesson or topic of a quiz that was passed. */
export function useParentCompletion(
  { lesson, topic }: ParentRecords,
  courseId: Id,
  isPass: boolean,
  close: () => void,
) {
  const dispatch = useDispatch();
  const { t } = useTranslation();
  const labels = useCompleteLabels();
  const topics = useAppSelector((state) => getLessonTopics(state, lesson?.id ?? 0));
  // The tree is loaded again after a completion, while the quizzes inside the parent's record are from before it.
  const tree = useAppSelector((state) => getCourseTree(state, courseId));
  const nodes = tree && makeLookUpTable(tree);
  const lessonTree = lesson && nodes?.lesson[lesson.id];
  const topicTree = topic && nodes?.topic[topic.id];
  const lessonVM = lesson && lessonToViewModel(lesson);
  const topicVM = topic && _topicToViewModel(topic);

  const showContinue = () => {
    if (topicVM) return areCompleted(topicTree?.quiz ?? topicVM.quizzes);
    if (!lessonVM || (lessonTree ?? lessonVM).completed) return false;
    return areCompleted(lessonTree?.quiz ?? lessonVM.lessonQuizzes) && areCompleted(topics.toArray());
  };

  const onCompleteButtonClick = () => {
    if (!isPass) return close();
    // A required time is measured on the step's own screen only, so none has been spent here.
    const refusal =
      (lessonVM && lessonRefusal({ ...lessonVM, quizCompleted: true }, [], 0, t, labels)) ??
      (topicVM && topicRefusal({ ...topicVM, quizzes: null }, 0, t, labels));
    if (refusal) return alert(refusal.title, refusal.message);
    if (lesson) dispatch(lessonActions.complete('complete', lesson.id, courseId));
    if (topic && !topic.completed) dispatch(topicActions.complete('complete', topic.id, topic.lesson ?? 0, courseId));
    close();
  };

  return { showContinue, onCompleteButtonClick };
}
