import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import type { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { courseActions } from '@/learn/course/actions';
import { getNavigationService } from '@/navigation';
import type { RouteParams } from '@/navigation/routeParams';
import { requestSingleQuiz } from './actions';

export const quizPath = 'tessarine-app/learndash/v1/quiz/:id';
export const COURSE = 3018;

export const press = async (name: string | RegExp) => fireEvent.press(await screen.findByRole('button', { name }));

/** For the tests of the quiz screen: the whole app with a member, and the open course that has a quiz of each sort. */
export function setUpQuizzes(app: ReturnType<typeof setUpApp>) {
  const openAsMember = setUpOpening(app);
  beforeEach(async () => {
    await openAsMember();
    app.store.dispatch(courseActions.requestSingleCourse({ id: COURSE }));
    await waitFor(() => expect(app.types).toContain('SINGLE_COURSE_DETAILS_SUCCESS'));
  });

  /** The site's own record, to change before the quiz is opened. */
  const quizOf = (quizId: number) => app.site.db.quizzes.find(({ id }) => id === quizId)!;

  const placeOf = (quizId: number) => {
    const { prenext = [] } = app.store.getState().singleCourse.courseTree.get(COURSE) ?? {};
    const parentId = prenext.find(({ id }) => id === quizId)?.parent ?? COURSE;
    const type = prenext.find(({ id }) => id === parentId)?.type;
    return { parentId, parent: type === 'lesson' || type === 'topic' ? type : 'course' } as const;
  };

  /** As a press in the course's tree does. */
  const open = (quizId: number, params?: Partial<RouteParams['QuizSingleScreen']>) =>
    act(async () => {
      app.store.dispatch(requestSingleQuiz({ id: quizId }, COURSE));
      getNavigationService().navigate('QuizSingleScreen', { quizId, courseId: COURSE, ...placeOf(quizId), ...params });
    });

  return { quizOf, placeOf, open, leave: () => act(async () => getNavigationService().getNavigator()?.goBack()) };
}
