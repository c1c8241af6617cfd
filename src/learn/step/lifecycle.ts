/** What the lesson screen and the topic screen both do around their content. */
import { StackActions, useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useDispatch } from 'react-redux';
import { useTranslation } from '@/i18n';
import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
import { alert } from '@/platform/alert';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useWhen } from '@/ui/react/useWhen';
import { courseActions } from '../course/actions';
import { getCourseById, getCourseTree } from '../course/selectors';

/** Runs when the screen is first seen, and whenever the learner comes back to it. */
export function useOnFocus(onStart: () => void) {
  const isFocused = useIsFocused();
  useWhen(isFocused, onStart);
}

/** A course's tree, and the course itself where a link led past its screen. `load` asks once: a failure waits for the learner's "Retry". */
export function useCourseTree(courseId: Id) {
  const dispatch = useDispatch();
  const id = Number(courseId);
  const courseTree = useAppSelector((state) => getCourseTree(state, id));
  const isLoading = useAppSelector(
    ({ singleCourse }) => singleCourse.loading.has(id) || singleCourse.loadingDetails.has(id),
  );
  const hasCourse = useAppSelector((state) => getCourseById(state)(id)?.has_course_access !== undefined);
  const [hasAsked, setAsked] = useState(false);

  /** A course that has arrived is followed by its tree. */
  const load = (withCourse = false) => {
    setAsked(true);
    if (withCourse || !hasCourse) dispatch(courseActions.requestSingleCourse({ id }));
    else if (!courseTree) dispatch(courseActions.requestDetails({ id }));
  };
  return { courseTree, isLoading: isLoading || !hasAsked, load };
}

/** Tells of a failed completion. Of all the steps that are open, only the one in view does. */
export function useCompletionAlert(title: string, message: string | null) {
  const isFocused = useIsFocused();
  const told = useRef(message);
  useEffect(() => {
    if (message && message !== told.current && isFocused) alert(title, message);
    told.current = message;
  }, [title, message, isFocused]);
}

export function popToCourse(navigation: Navigation) {
  const routes = navigation.getState()?.routes ?? [];
  const course = routes.findIndex(({ name }) => name === 'CoursesSingleScreen');
  navigation.dispatch(StackActions.pop(Math.max(1, routes.length - 1 - course)));
}

interface Access {
  /** What it is judged by has arrived. */
  isKnown: boolean;
  isDenied: boolean;
  message: string | undefined;
  leave: () => void;
}

/** Judges once whether the learner may be here. If not, the alert's only button leads away. */
export function useAccessAlert({ isKnown, isDenied, message, leave }: Access) {
  const { t } = useTranslation();
  const isFocused = useIsFocused();
  const isJudged = useRef(false);
  const judge = useEffectEvent(() => {
    if (!isDenied) return;
    const buttons = [{ text: t('common:ok'), onPress: leave }];
    requestAnimationFrame(() => alert(message || t('common:errorAlertTitle'), '', buttons, { cancelable: false }));
  });
  useEffect(() => {
    if (!isKnown || !isFocused || isJudged.current) return;
    isJudged.current = true;
    judge();
  }, [isKnown, isFocused]);
}
