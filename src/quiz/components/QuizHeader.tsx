/*
 * Works out where the quiz stands in its course and draws the header bar from that. The hook
 * gathers theme, labels, neighbours and click handlers into one object; the screen calls it once
 * and gives the result to both the header and the title, so the two agree. The header then decides
 * which of the back button and the previous and next buttons to show, depending on the parent, the
 * embedding and whether results are on screen.
 */
import { StyleSheet } from 'react-native';
import type { Course } from '@/api/records';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { backToCourseButton } from '@/learn/components/backToCourseButton';
import { PrevNextButtons } from '@/learn/components/PrevNextButtons';
import { getPreNext } from '@/learn/course/selectors';
import { useCompleteLabels } from '@/learn/labels';
import { StepHeaderBar, useHeaderColor } from '@/learn/step/components/StepHeader';
import { useNextLocked, useStepClicks } from '@/learn/tree/stepClicks';
import type { Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { backButton } from '@/ui/buttons/backButton';
import { useLook } from '@/ui/theme/look';
import type { QuizRoute } from '../attempt/parent';

/** What a screen that holds the quiz may leave out of its header. */
export interface Embedding {
  hidePrevNext?: boolean;
  hideBackToCourse?: boolean;
}

/** The quiz's place in its course. The slots of the header and of the title get all of this. */
export function useHeaderProps(
  { quizId, courseId }: QuizRoute,
  course: Course | undefined,
  isOpenToGuest: boolean,
  navigation: Navigation,
) {
  const look = useLook();
  const labels = useCompleteLabels();
  const { prevObject, nextObject } = useAppSelector((state) => getPreNext(state, { courseId, itemId: quizId }));
  const words = { lesson: labels.lesson, item: labels.quiz };
  // The named entries come after the spreads, so they win over an equal name from the look or the
  // click handlers. The hooks called inside this literal run at each render, in a fixed order, and
  // must not be made conditional.
  return {
    ...look,
    ...useStepClicks(navigation, courseId, isOpenToGuest),
    labels,
    course,
    courseId,
    prevObject,
    nextObject,
    navigation,
    nextLockedAlert: useNextLocked({ courseId, itemId: quizId }, () =>
      alert(look.t('lessonContent:nextLockedTitle', words), look.t('lessonContent:nextLockedMessage', words)),
    ),
  };
}

export type HeaderProps = ReturnType<typeof useHeaderProps>;

interface Props {
  place: QuizRoute;
  embedding: Embedding;
  headerProps: HeaderProps;
  isResultsVisible: boolean;
}

export function QuizHeader({ place, embedding, headerProps, isResultsVisible }: Props) {
  const { colors, course, navigation, nextObject, prevObject } = headerProps;
  const { quizApi } = getExternalCodeSetup();
  const headerColor = useHeaderColor();
  // A quiz opened without a parent has no place among other steps, so it loses the previous and
  // next buttons and gets a plain back button instead of the one to the course.
  const hasParent = place.parentId !== null;
  // On the results the previous button is disabled, so if there is no next item either, neither
  // button would do anything and the pair is hidden.
  const hidePrevNext = !hasParent || Boolean(embedding.hidePrevNext) || (isResultsVisible && !nextObject);

  const backToCourse =
    !embedding.hideBackToCourse &&
    (hasParent ? backToCourseButton({ course, navigation, headerColor }) : backButton({ navigation, headerColor }));
  // The overrides must follow the spread of headerProps, or the original prevObject and colors
  // would win. The colors are copied, which leaves the shared object unchanged for the title.
  const prevNext = !hidePrevNext && (
    <HookComponent
      Default={PrevNextButtons}
      Custom={quizApi.PrevNextComponent}
      {...headerProps}
      prevObject={isResultsVisible ? 'disabled' : prevObject}
      colors={{ ...colors, headerIconColor: headerColor }}
    />
  );
  // A hidden part arrives here as false, which React draws as nothing. The hidePrevNext flag is
  // passed as well, so the bar can tell that the buttons are absent.
  return (
    <HookComponent
      Default={StepHeaderBar}
      Custom={quizApi.QuizScreenHeader}
      {...headerProps}
      {...{ backToCourse, prevNext, hidePrevNext }}
      headerLeftStyle={styles.left}
      style={{ backgroundColor: colors.bodyFrontBg }}
    />
  );
}

const styles = StyleSheet.create({ left: { marginLeft: -10 } });
