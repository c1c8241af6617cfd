/*
 * Turns raw lesson, topic and assignment records into flat objects for the screens, filling in
 * defaults for missing fields. Lessons and single topics are built by a private function, made
 * writable and passed through a filter of custom code, which also gets the raw record. Topics in a
 * lesson's list and assignments are returned directly, without a filter. Lesson and topic content
 * sits behind getters, so it is worked out only when something reads it.
 */
import { isObject } from '@/api';
import { getExternalCodeSetup } from '@/hooks';
import { formatDate } from '@/lib/dates';
import type { AssignmentRecord, Author, LearnTopic, Lesson, LessonSettings } from '@/api/records';
import { fullContent, titleTrim } from '@/lib/text';
import { getVideoInfo } from '@/lib/videoInfo';
import { blocksOf } from '@/store/records/contentBlocks';
import { articleIcon, authorAvatarOf, authorNameOf, pictureOf, titleOf, writable } from '@/store/viewModels/shared';

/**
 * Used whole when a record has no settings, not merged into partial ones. Every such model shares
 * this one object, so changing it through one model would change it for the others.
 */
const defaultSettings: LessonSettings = {
  video: {
    shown: '',
    auto_start: false,
    show_controls: true,
    shown_after_lesson_video_auto_complete: false,
    shown_after_lesson_video_auto_complete_delay: 0,
    shown_after_lesson_video_show_complete_button: false,
  },
};

/**
 * Only the first embedded author counts. Without one the avatar is an empty string, so callers
 * need no check for undefined.
 */
export const authorOf = ({ _embedded }: { _embedded?: { author?: Author[] } }) => {
  const author = _embedded?.author?.[0];
  return { name: titleTrim(author?.name), avatar: author?.avatar_urls?.['48'] ?? '' };
};

/**
 * Refuses numeric text as well: 5 passes, while "5", 0, NaN and undefined do not.
 */
export const isAboveZero = (value: unknown): value is number => typeof value === 'number' && value > 0;

function buildTopic(topic: LearnTopic, lessonTopics: readonly LearnTopic[]) {
  const { video, duration } = topic;
  // With topics 7, 8 and 9, of which only 7 is completed, topic 8 gets order 2, total 3 and a
  // `lessonProgress` of 1/3. That is a share from 0 to 1, unlike a lesson's `progression` in
  // percent. Without a list the order is 0, as -1 + 1, and the divisor of 1 makes the progress 0
  // instead of NaN.
  return {
    id: topic.id,
    title: titleOf(topic.title),
    // The prefix keeps the blocks of topic 12 apart from those of lesson 12, which uses
    // `lesson-12`.
    get contentNative() {
      return blocksOf(`learn-topic-${topic.id}`, topic.content_native);
    },
    get content() {
      return fullContent(topic.content?.rendered ?? '');
    },
    author: authorOf(topic),
    video: video ? getVideoInfo(video) : undefined,
    link: topic.link,
    lesson: topic.lesson,
    videoUrl: video,
    completed: topic.completed,
    quizzes: topic._embedded?.quizzes ?? null,
    requiredTimer: !topic.completed && Boolean(topic.has_content_access) && isAboveZero(duration?.min),
    duration: duration?.min,
    settings: topic.settings ?? defaultSettings,
    date: topic.date_gmt ?? '',
    assignment_upload: topic.assignment_upload,
    canComment: topic.can_comment ?? false,
    order: lessonTopics.findIndex(({ id }) => id === topic.id) + 1,
    total: lessonTopics.length,
    lessonProgress: lessonTopics.filter(({ completed }) => completed).length / (lessonTopics.length || 1),
  };
}

/**
 * Taken from the builder, so a field added there is at once part of what the filter has to return.
 */
export type LearnTopicViewModel = ReturnType<typeof buildTopic>;

/** A topic on its own screen. Its place is counted among the topics of its lesson. */
export const _topicToViewModel = (topic: LearnTopic, lessonTopics: readonly LearnTopic[] = []): LearnTopicViewModel =>
  getExternalCodeSetup().learnTopicSingleScreenApi.learnTopicViewModelFilter(
    writable(buildTopic(topic, lessonTopics)),
    topic,
  );

/** Only topics that come as records, not as ids, say whether they are completed. */
const isCompleted = (topic: unknown) => isObject(topic) && Boolean(topic.completed);

/**
 * Where there are topics, they alone decide: two completed of four give 50 even if the lesson
 * itself is marked completed. Topics that come as ids count in the total but never as completed.
 */
const lessonProgression = ({ topics, completed }: Lesson) =>
  topics?.length ? (100 * topics.filter(isCompleted).length) / topics.length : completed ? 100 : 0;

/**
 * `order` and `total` are handed through as given and stay undefined when the caller leaves them
 * out; nothing here derives them from the lesson.
 */
function buildLesson(lesson: Lesson, onClick?: (lesson: Lesson) => unknown, total?: number, order?: number) {
  const { video, duration, _embedded } = lesson;
  return {
    id: lesson.id,
    title: titleOf(lesson.title),
    get content() {
      return fullContent(lesson.content?.rendered ?? '');
    },
    get contentNative() {
      return blocksOf(`lesson-${lesson.id}`, lesson.content_native);
    },
    excerpt: lesson.excerpt?.rendered ?? '',
    author: authorOf(lesson),
    link: lesson.link,
    order,
    total,
    quizCompleted: lesson.quiz_completed || false,
    quizCount: lesson.quizzes?.length ?? 0,
    lessonQuizzes: _embedded?.quizzes ?? null,
    completed: lesson.completed || false,
    requireTimer: !lesson.completed && Boolean(lesson.has_course_access) && isAboveZero(duration?.min),
    assignment_upload: lesson.assignment_upload || false,
    timerRequiredTime: duration?.min ?? 0,
    progression: lessonProgression(lesson),
    navigateToProfile: () => {},
    // The handler gets the raw record, not the view model, so changes made by a filter do not
    // reach it.
    onClick: () => onClick?.(lesson),
    hasAccess: lesson.has_course_access,
    hasContentAccess: lesson.has_content_access,
    topicsCount: lesson.topics?.length ?? 0,
    canComment: lesson.can_comment ?? false,
    videoUrl: video,
    video: video ? getVideoInfo(video) : undefined,
    parent: { name: _embedded?.course?.[0]?.title?.rendered ?? '', id: lesson.course },
    settings: lesson.settings ?? defaultSettings,
    date: lesson.date_gmt ?? '',
  };
}

export type LessonViewModel = ReturnType<typeof buildLesson>;

/** The order is the lesson's position in the course, from 1. */
export const lessonToViewModel = (
  lesson: Lesson,
  ...rest: [onClick?: (lesson: Lesson) => unknown, total?: number, order?: number]
): LessonViewModel =>
  getExternalCodeSetup().lessonSingleScreenApi.lessonViewModelFilter(writable(buildLesson(lesson, ...rest)), lesson);

/** A topic in the list of its lesson. */
export function learnTopicToViewModel(topic: LearnTopic, onPress?: (topic: LearnTopic) => unknown) {
  // The timer depends on `has_course_access` here, while the model for a topic's own screen asks
  // for `has_content_access`. Progress can only be 0 or 100, as a topic has no smaller steps to
  // count.
  const { duration, _embedded } = topic;
  return {
    id: topic.id,
    title: titleOf(topic.title),
    // This object does not go through `writable`, so `content` can be read but not assigned.
    get content() {
      return fullContent(topic.content?.rendered ?? '');
    },
    excerpt: topic.excerpt?.rendered ?? '',
    requireTimer: !topic.completed && Boolean(topic.has_course_access) && isAboveZero(duration?.min),
    requiredTime: duration?.min ?? 0,
    hasContentAccess: topic.has_content_access,
    hasCourseAccess: topic.has_course_access,
    quizCount: topic.quizzes?.length ?? 0,
    author: authorOf(topic),
    parent: { name: _embedded?.lesson?.[0]?.title?.rendered ?? '', id: topic.lesson },
    completed: topic.completed,
    progression: topic.completed ? 100 : 0,
    onPress: () => onPress?.(topic),
  };
}

export function assignmentToViewModel(assignment: AssignmentRecord, config: { language: string }) {
  // The record is spread first, so the fields below replace raw ones of the same name, such as the
  // `title` object by its rendered text, and the remaining raw fields stay available. `replies`
  // takes the first of the embedded lists, or an empty one.
  return {
    ...assignment,
    id: String(assignment.id ?? ''),
    title: assignment.title?.rendered ?? '',
    contentNative: assignment.content_native ?? '',
    content: assignment.content?.rendered ?? '',
    authorName: authorNameOf(assignment),
    avatar: authorAvatarOf(assignment) ?? '',
    date: formatDate(config.language, false, 'LL')(assignment.date_gmt),
    commentCount: assignment.comments_count ?? 0,
    allowComments: assignment.comment_status === 'open',
    replies: assignment._embedded?.replies?.[0] ?? [],
    featuredImage: pictureOf(assignment) ?? articleIcon,
  };
}
