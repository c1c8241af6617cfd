/*
 * Checks that toggling one lesson redraws only that lesson and its topic, and compares the cost in
 * a large tree with that in a small one. A custom section item draws nothing but records each draw
 * and keeps the toggle it was handed.
 */
import { render } from '@testing-library/react-native';
import { act } from 'react';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { ratio, tell } from '@/app/testing/bench';
import { getExternalCodeSetup } from '@/hooks';
import { ThemeProvider } from '@/ui/theme';
import { courseActions } from '../course/actions';
import { CourseContentTree } from './components/CourseContentTree';

const app = setUpApp();
const clicks = { onLessonClick: () => {}, onTopicClick: () => {}, onQuizClick: () => () => {} };

test('opening a lesson redraws that lesson only', async () => {
  const toggles = new Map<number, () => void>();
  const drawn: number[] = [];
  getExternalCodeSetup().courseSingleApi.setCourseSectionItem(({ item, toggleExpand }) => {
    toggles.set(item.id, toggleExpand);
    drawn.push(item.id);
    return null;
  });
  await app.launch();

  const showTree = async (id: number, size: number) => {
    // Topics take the negated id of their lesson, so the two never collide in `toggles` or
    // `drawn`.
    const lessons = Array.from({ length: size }, (_, at) => ({ id: id + at, topics: [{ id: -(id + at) }] }));
    app.store.dispatch(courseActions.detailsLoaded(id, { lessons }));
    const course = { id, lessons: [{ lessons_list: lessons.map((lesson) => lesson.id) }] };
    await render(
      <Provider store={app.store}>
        <ThemeProvider>
          <CourseContentTree course={course} labels={{}} {...clicks} />
        </ThemeProvider>
      </Provider>,
    );
    return () => act(() => toggles.get(id)!());
  };
  // The ids run from 1000 to 1019 and from 2000 to 2199, so both trees can share one store and one
  // map of toggles.
  const [toggleInSmall, toggleInLarge] = [await showTree(1000, 20), await showTree(2000, 200)];

  // Drops the draws of the first render, so that what follows counts the toggle alone.
  drawn.length = 0;
  toggleInLarge();
  expect(drawn).toEqual([2000, -2000]);
  tell('Opening a lesson in a tree of 200, against 20', ratio(toggleInLarge, toggleInSmall), 2);
});
