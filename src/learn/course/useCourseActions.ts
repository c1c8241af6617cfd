/*
 * Holds what the buttons of a course do: take it, go on with it, and open a page on its
 * completion. Taking a course dispatches an enrolment, whose refusal comes back through the
 * course's view model and is then told in an alert. Refusals and completions are both watched as
 * changes while the screen is mounted, so each hook remembers what it has seen already.
 */
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import type { CourseTree } from '@/api/records';
import { inSentence, useTranslation } from '@/i18n';
import { alert } from '@/platform/alert';
import { openUrl } from '@/platform/links';
import { Features, isFeatureEnabled } from '@/store/config';
import { getErrorMessage } from '@/store/effects/errors';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLearndashLabels } from '../labels';
import { unauthorizedCodes } from '../tree/access';
import { onObjectClick, type StepClicks } from '../tree/stepClicks';
import { getSingleNav } from '../tree/studyOrder';
import { courseActions } from './actions';
import type { FullCourse } from './fullViewModel';

/** Gives the press that takes a course, and tells when the site refuses that. */
export function useStartCourse(course: FullCourse, updateCourse: () => void) {
  const dispatch = useDispatch();
  const { t } = useTranslation();
  const label = useLearndashLabels().course;
  const isSoldInApp = useAppSelector((state) => isFeatureEnabled(state)(Features.IN_APP_PURCHASES));
  const refuse = (message: string) => alert(t('course:enrollErrorTitle', { label }), message);

  const { enrollErrorMessage } = course;
  const isFocused = useIsFocused();
  // Starts with the message that is there at the first render, so a refusal from an earlier visit
  // is not told again.
  const told = useRef(enrollErrorMessage);
  const tell = useEffectEvent((message: string) => isFocused && refuse(message));
  useEffect(() => {
    if (enrollErrorMessage && enrollErrorMessage !== told.current) tell(enrollErrorMessage);
    // Null is noted as well. That is what lets the same message count as new after another try.
    told.current = enrollErrorMessage;
  }, [enrollErrorMessage]);

  const sendToWebsite = () => {
    const values = { label: inSentence(label) };
    const pay = () =>
      openUrl(course.link ?? '').catch((error: unknown) => alert('Cant open url', getErrorMessage(error)));
    // Payment takes place outside the app, which is not told of it. The second button loads the
    // course again to get its new state.
    alert(t('course:paidCourseTitle', values), t('course:paidCourseMessage', values), [
      { text: t('course:paidCourseGoToWeb'), onPress: () => void pay() },
      { text: t('course:paidCourseStart'), onPress: updateCourse },
    ]);
  };

  return () => {
    // The order decides. A closed course that is neither for sale nor open to the learner is
    // refused first, then one with an unauthorized code. A free course, or one with access, is
    // enrolled in. What remains has to be bought: on the website, or, where the app sells courses
    // itself, not by this press.
    const { purchasable, hasAccess, isClosed } = course;
    if (!purchasable && !hasAccess && isClosed) refuse(t('course:closedErrorMessage', { label }));
    else if (unauthorizedCodes.includes(course.error.code)) refuse(t('course:unauthorizedErrorMessage'));
    else if (!purchasable || hasAccess) dispatch(courseActions.enrollCourse(course.id));
    else if (!isSoldInApp) sendToWebsite();
  };
}

/** Opens the first step that is not completed. */
export function continueCourse(
  courseTree: CourseTree | undefined,
  isShowingOpenCourseForGuestUser: boolean,
  clicks: StepClicks,
) {
  // Compares with false, so an entry that has no completed field is passed over. When nothing is
  // left to do, the press has no effect.
  const next = courseTree?.prenext?.find(({ completed }) => completed === false);
  if (!next) return;
  const { currentObject } = getSingleNav({ id: next.id, courseTree, isShowingOpenCourseForGuestUser });
  onObjectClick(currentObject, clicks.onQuizClick, clicks.onTopicClick, clicks.onLessonClick);
}

/** Opens the site's page of congratulations, once, when a course becomes completed while its screen is open. */
export function useCompletionPage(
  { completed, courseCompletionPage: page }: FullCourse,
  open: (url: string) => unknown,
) {
  const isFocused = useIsFocused();
  // Keeps the value of the first render, as the setter is not taken. A course that was completed
  // before its screen opened therefore never opens the page.
  const [initialCourseCompletionStatus] = useState(completed);
  const completionPageOpened = useRef(false);
  const show = useEffectEvent(open);
  useEffect(() => {
    // Focus is one of the conditions and a dependency. If the last step is completed on a screen
    // above this one, the page waits until the learner comes back.
    if (initialCourseCompletionStatus || completionPageOpened.current || !page || !completed || !isFocused) return;
    // Set before the page opens, since opening it takes the focus away and the return runs this
    // effect again.
    completionPageOpened.current = true;
    show(page);
  }, [initialCourseCompletionStatus, page, completed, isFocused]);
}
