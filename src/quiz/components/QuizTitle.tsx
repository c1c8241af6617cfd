/*
 * Draws the quiz's title with a line below it that tells the user's position, and the timer at its
 * side. The outer component collects the attempt, the header's props and the number of quizzes in
 * the course tree, and passes them to the title slot. The timer goes along as a render function,
 * so the title decides where it is placed.
 */
import type { ReactNode } from 'react';
import type { QuizQuestion } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { CourseHeaderTitle } from '@/learn/components/CourseHeaderTitle';
import { getCourseTree } from '@/learn/course/selectors';
import { makeLookUpTable } from '@/learn/tree/studyOrder';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { QuizViewModel } from '../viewModel';
import type { QuizRoute } from '../attempt/parent';
import type { Attempt } from '../attempt/useAttempt';
import type { HeaderProps } from './QuizHeader';
import { QuizTimer } from './QuizTimer';

interface BlockProps extends Pick<HeaderProps, 't' | 'labels'> {
  quiz: QuizViewModel;
  hasParent: boolean;
  currentSwiperPosition: number;
  questions: QuizQuestion[];
  quizOrder?: number;
  quizTotalCount: number;
  hideQuestionNumbering: boolean;
  renderQuizTimer: () => ReactNode;
}

function TitleBlock({ quiz, currentSwiperPosition: current, quizOrder, t, labels, ...props }: BlockProps) {
  // A link opens the quiz before its course's quizzes are known.
  const place = props.quizTotalCount > 0 ? quizOrder : undefined;
  // On question 2 of 10 the line gives 2 and 10. On the introduction, or when numbering is hidden,
  // it gives the quiz's place among the course's quizzes, and it stays empty if that place isn't
  // known.
  const subtitle =
    current > 0 && !quiz.hideQuestionPositionOverview && !props.hideQuestionNumbering
      ? t('quiz:questionCount', { question: labels.question, current, total: props.questions.length })
      : place && t('quiz:quizCount', { quiz: labels.quiz, current: place, total: props.quizTotalCount });
  // Without a parent the subtitle is dropped altogether, including the question count. The top
  // border belongs to the introduction, where the position is 0.
  return (
    <CourseHeaderTitle
      title={quiz.title}
      subtitle={props.hasParent && subtitle}
      headerRight={props.renderQuizTimer()}
      showTopBorder={current === 0}
      paddingTop={8}
    />
  );
}

interface Props {
  attempt: Attempt;
  place: QuizRoute;
  headerProps: HeaderProps;
  quizOrder?: number;
}

/** Custom titles report their height, though nothing here is placed by it. */
const setHeaderHeight = () => {};

export function QuizTitle({ attempt, place, headerProps, quizOrder }: Props) {
  const { quiz, questions, currentSwiperPosition, clock, spentTime } = attempt;
  // Until the course tree is in the store, the total below is 0, which TitleBlock takes as not
  // known yet.
  const tree = useAppSelector((state) => getCourseTree(state, place.courseId));
  // The timer's key joins the ticking flag and the spent time. When the clock starts, the key goes
  // from "false 0" to "true 0", say, and React mounts a new timer that reads the seconds left
  // afresh. With a constant key the old limit would stay.
  return (
    <HookComponent
      Default={TitleBlock}
      Custom={getExternalCodeSetup().quizApi.QuizTitleComponent}
      {...headerProps}
      {...{ quiz, questions, currentSwiperPosition, quizOrder, setHeaderHeight }}
      hasParent={place.parentId !== null}
      quizTotalCount={tree ? Object.keys(makeLookUpTable(tree).quiz).length : 0}
      hideQuestionNumbering={quiz.hideQuestionNumbering}
      renderQuizTimer={() =>
        quiz.timeLimit && <QuizTimer key={`${clock.isTicking} ${spentTime}`} {...{ quiz, clock }} />
      }
    />
  );
}
