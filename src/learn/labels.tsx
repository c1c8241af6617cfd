/*
 * Supplies the words and address slugs that the site uses for its courses, falling back to
 * built-in ones when the settings hold none. The selectors read the store's settings, and the
 * hooks and the component wrapper bring the result into React. The fallback replaces a missing set
 * as a whole, so a site that sets only some labels leaves gaps, and only useCompleteLabels fills
 * those one by one.
 */
import { useMemo, type ComponentType } from 'react';
import { inverted } from '@/members/tabs/permalinks';
import { rememberRecord } from '@/lib/remember';
import { titleTrim } from '@/lib/text';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';

/** What the site calls its courses, lessons and so on. A site that has its own may leave any of them out. */
export type Labels = Record<string, string>;

const defaultLabels: Labels = {
  course: 'Course',
  courses: 'Courses',
  lesson: 'Lesson',
  lessons: 'Lessons',
  topic: 'Topic',
  topics: 'Topics',
  quiz: 'Quiz',
  quizzes: 'Quizzes',
  question: 'Question',
  questions: 'Questions',
  button_take_this_course: 'Take this Course',
  button_mark_complete: 'Mark Complete',
  button_click_here_to_continue: 'Click Here to Continue',
};

const defaultPermalinks: Labels = {
  courses: 'courses',
  lessons: 'lessons',
  topics: 'topic',
  quizzes: 'quizzes',
  groups: 'groups',
  ld_course_category: 'course-category',
  ld_course_tag: 'course-tag',
  ld_lesson_category: 'lesson-category',
  ld_lesson_tag: 'lesson-tag',
  ld_topic_category: 'topic-category',
  ld_topic_tag: 'topic-tag',
};

const plain = rememberRecord((labels: Labels): Labels =>
  Object.fromEntries(Object.entries(labels).map(([name, text]) => [name, titleTrim(text)])),
);

/**
 * An empty object of labels still counts as the site's own set, because ?? gives way to null and
 * undefined only.
 */
export const getLearndashLabels = ({ settings }: RootState) =>
  plain(settings.settings?.learndash?.labels ?? defaultLabels);
export const getCoursePermalinks = ({ settings }: RootState) =>
  settings.settings?.learndash?.permalinks ?? defaultPermalinks;

export const useLearndashLabels = () => useAppSelector(getLearndashLabels);

/** The site's labels, with the default for each that it leaves out. */
export function useCompleteLabels(): Labels {
  const labels = useLearndashLabels();
  // With { course: 'Class' } from the site, course reads 'Class' and lesson still reads 'Lesson'.
  // The memo keeps the same object between renders until the labels change.
  return useMemo(() => ({ ...defaultLabels, ...labels }), [labels]);
}

interface Given {
  labels: Labels;
  permalinks: Labels;
  permalinksInverted: Labels;
}

/** Lays the site's labels and address slugs over a component's own. */
export const withLearndashLabels = <Props extends Partial<Given>>(Component: ComponentType<Props>) =>
  function WithLearndashLabels(props: Omit<Props, keyof Given> & Partial<Given>) {
    // The site's words are spread last and win over the component's own; keys that only the
    // component has survive. The same order holds for the permalinks below, and the inverted map
    // is made after that merge so that it matches them.
    const labels = { ...props.labels, ...useLearndashLabels() };
    const permalinks = { ...props.permalinks, ...useAppSelector(getCoursePermalinks) };
    return (
      <Component
        {...(props as Props)}
        labels={labels}
        permalinks={permalinks}
        permalinksInverted={inverted(permalinks)}
      />
    );
  };
