/*
 * Turns a course record into the data for the course's own screen. The base view model is laid
 * down first, then the loading and enrolling state, then the fields read from the record and its
 * embedded lists, so a later field wins over an earlier one of the same name. Without a base view
 * model the result is undefined, which the exported type leaves out.
 */
import type { Course } from '@/api/records';
import { fullContent } from '@/lib/text';
import { transformBlocks } from '@/store/records/contentBlocks';
import { courseToViewModel, lastActivityOf } from './viewModel';

/** The site may wrap an embedded list in another. An empty one counts as none. */
function unwrap<Item>(embedded: Item[] | Item[][] | undefined, isKept: (item: Item) => boolean = () => true) {
  const [first] = embedded ?? [];
  // The first entry decides: [[a, b]] gives [a, b], and [a, b] stays as it is. The filter runs
  // before the length is checked, so a list that loses its last item to it also gives undefined.
  const items = (Array.isArray(first) ? first : ((embedded ?? []) as Item[])).filter(isKept);
  return items.length ? items : undefined;
}

const textOf = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

interface LoadState {
  loading: boolean;
  isEnrolling: boolean;
  enrollErrorMessage: string | null;
}

/** A course's view model with what only its own screen shows. */
export function toFullViewModel(course: Course, state: LoadState, navigation?: unknown) {
  const viewModel = courseToViewModel(course, { bigCoverImage: true }, navigation);
  if (!viewModel) return undefined;
  const { _embedded: embedded, content_native: blocks } = course;
  const content = textOf(course.content?.rendered);
  return {
    ...viewModel,
    ...state,
    iapProducts: embedded?.iap_products?.[0],
    link: course.link,
    forumId: typeof course.forum === 'number' ? course.forum : undefined,
    materials: textOf(course.materials),
    contentShort: course.content?.short ?? '',
    content: content && fullContent(content),
    contentNative: Array.isArray(blocks) ? transformBlocks(`course_single-${course.id}`, blocks) : [],
    membersIds: state.loading ? null : course.access_list,
    lessons: course.lessons,
    quizzes: unwrap(embedded?.quizzes),
    categories: unwrap(embedded?.categories, ({ id }) => id !== 0),
    categoriesCount: course.categories?.length ?? 0,
    modifiedDate: lastActivityOf(course),
    courseCompletionPage: textOf(course.course_completion_page),
  };
}

export type FullCourse = NonNullable<ReturnType<typeof toFullViewModel>>;
