/*
 * Lists topics first, sorted by their menu order, and then quizzes in the order they arrive. Both
 * go through the same conversion into row items. A press on a topic must pass opensStep before the
 * caller's handler runs, while a press on a quiz goes straight to its handler.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import type { LearnTopic, QuizRecord } from '@/api/records';
import { titleOf } from '@/store/viewModels/shared';
import { opensStep } from '../../tree/access';
import { Item } from '../../tree/components/Item';

interface Props {
  topics?: readonly LearnTopic[];
  quizzes?: QuizRecord[] | null;
  onTopicPressed?: (topic: LearnTopic) => unknown;
  navigateToQuiz: (quiz: QuizRecord) => unknown;
  isShowingOpenCourseForGuestUser?: boolean;
  /**
   * Goes to the quiz rows only; topic rows don't receive it.
   */
  videoWatchedIfLessonHasVideo: boolean;
}

/**
 * A row knows no partial progress: completed gives 100, and false or undefined gives 0.
 */
const asRow = (step: LearnTopic | QuizRecord) => ({
  ...step,
  title: titleOf(step.title),
  progression: step.completed ? 100 : 0,
});

/** A step's topics and quizzes, as the rows of the course's tree. */
export function LessonContent({ topics, quizzes, isShowingOpenCourseForGuestUser, ...props }: Props) {
  // Sorting works in place, so the list is copied first to leave the caller's array alone. A
  // missing order counts as 0: orders 2, none, 1 come out as none, 1, 2. Equal orders keep their
  // sequence.
  const sorted = useMemo(() => [...(topics ?? [])].sort((a, b) => (a.menu_order ?? 0) - (b.menu_order ?? 0)), [topics]);
  return (
    <View style={styles.list}>
      {sorted.map((topic) => (
        <Item
          key={topic.id}
          blockType="topic"
          item={asRow(topic)}
          onClick={() => opensStep(topic, isShowingOpenCourseForGuestUser) && props.onTopicPressed?.(topic)}
        />
      ))}
      {quizzes?.map((quiz) => (
        <Item
          key={quiz.id}
          blockType="quiz"
          item={asRow(quiz)}
          videoWatchedIfLessonHasVideo={props.videoWatchedIfLessonHasVideo}
          onClick={() => props.navigateToQuiz(quiz)}
        />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ list: { paddingStart: 15 } });
