import type { Id } from '@/lib/id';
import { del, get, post, type Token } from '../call';
import { formOf, multipart, nestedForm } from '../forms';
import { mimeType } from '../mimeTypes';
import { done, list, listResponse, object, objectResponse, objects, quizResultReply, record } from '../replies';
import type { Fields, Headers, LocalFile, OnProgress, Query } from '../types';

const learndash = 'wp-json/tessarine-app/learndash/v1';
const courses = `${learndash}/courses`;
const lessons = `${learndash}/lessons`;
const topics = `${learndash}/topics`;
const quizzes = `${learndash}/quiz`;
const assignments = `${learndash}/assignments`;

/** The learner's state of videos and quizzes, which the site reads from cookies. */
const withCookie = (cookie?: string) => ({ headers: { Cookie: cookie } });

export type Completion = 'complete' | 'incomplete';

export const courseEndpoints = {
  getCoursesFull: (params?: Query) => get(courses, params, listResponse('Course')),
  getMyCourses: (accessToken: Token, params?: Query, appId?: string, appVersion?: string) =>
    get(courses, { mycourses: 1, ...params }, { ...list('Course'), explicit: { accessToken, appId, appVersion } }),
  getCategoriesWithCoursesFull: (params?: Query) =>
    get(`${learndash}/course-categories`, params, listResponse('CourseCategory')),
  getSingleCourse: (courseId: Id, params: Query = {}) => get(`${courses}/${courseId}`, params, record('Course')),
  getCourseDetails: (courseId: Id, cookie?: string) =>
    get(`${courses}/${courseId}/details`, { course_quiz: true }, { ...object('CourseTree'), ...withCookie(cookie) }),
  getCourseMembers: (courseId: Id, params?: Query) =>
    get(`${courses}/${courseId}/members`, params, list('MemberRecord')),
  enrollCourse: (courseId: Id) => post(`${courses}/${courseId}/enroll`, '', object()),
  getMyCertificates: (accessToken: Token, params?: Query, appId?: string, appVersion?: string) =>
    get(`${learndash}/certificates`, params, {
      ...objects('Certificate'),
      explicit: { accessToken, appId, appVersion },
    }),

  getLessons: (params?: Query) => get(lessons, params, list('Lesson')),
  getLessonsOfCourse: (courseId: Id) => get(lessons, { course_id: courseId, per_page: 100 }, list('Lesson')),
  getLesson: (lessonId: Id, params?: Query, cookie?: string) =>
    get(`${lessons}/${lessonId}`, params, { ...record('Lesson'), ...withCookie(cookie) }),
  completeLesson: (lessonId: Id, courseId: Id, action: Completion, headers: Headers = {}) =>
    post(`${lessons}/${lessonId}/${action}?_embed=1&course_id=${courseId}`, '', { ...record('Lesson'), headers }),

  getTopics: (params?: Query) => get(topics, params, list('LearnTopic')),
  loadTopicsOfLesson: (lessonId: Id, courseId: Id, params?: Query) =>
    get(`${topics}/?lesson_id=${lessonId}&course_id=${courseId}&orderby=id&order=asc`, params, list('LearnTopic')),
  getSingleTopic: (topicId: Id, params: Query = { _embed: true }, cookie?: string) =>
    get(`${topics}/${topicId}`, params, { ...record('LearnTopic'), ...withCookie(cookie) }),
  completeTopic: (topicId: Id, lessonId: Id, courseId: Id, action: Completion, headers: Headers = {}) =>
    post(`${topics}/${topicId}/${action}?_embed=1&lesson_id=${lessonId}&course_id=${courseId}`, '', {
      ...record('LearnTopic'),
      headers,
    }),
};

/** Where a quiz hangs in its course. */
interface QuizPlace {
  course_id?: Id;
  lesson_id?: Id;
  topic_id?: Id;
}

const asForm = { headers: { 'Content-Type': 'application/x-www-form-urlencoded' } };

export const quizEndpoints = {
  getQuiz: (quizId: Id, params?: Query, cookie?: string) =>
    get(`${quizzes}/${quizId}`, params, { ...record('QuizRecord'), ...withCookie(cookie) }),
  startQuiz: (
    quizId: Id,
    params: Fields | undefined,
    { course_id, lesson_id, topic_id }: QuizPlace,
    cookie?: string,
    guestInfo?: Fields,
  ) => {
    const lesson = lesson_id ? `&lesson=${lesson_id}` : '';
    const topic = topic_id ? `&topic=${topic_id}` : '';
    const path = `${quizzes}/${quizId}/start?course=${course_id}${lesson}${topic}`;
    return post(path, { ...params, ...guestInfo }, { ...list('QuizQuestion'), ...withCookie(cookie) });
  },
  checkAnswer: (quizId: Id, questionKey: Id, answer: unknown, guestInfo: Fields | undefined, courseId: Id) =>
    post(
      `${quizzes}/${quizId}/check?course_id=${courseId}`,
      nestedForm({ answer: { [questionKey]: answer }, ...guestInfo }),
      { ...objectResponse('AnswerResultRecord'), ...asForm },
    ),
  completeQuiz: (quizId: Id, answers: unknown, form: unknown, associatedIds?: Fields, guestInfo?: Fields) =>
    post(`${quizzes}/${quizId}/save`, nestedForm({ answer: answers, form, ...associatedIds, ...guestInfo }), {
      ...quizResultReply,
      ...asForm,
    }),
  /** Keeps an unfinished quiz. */
  saveQuiz: (quizId: Id, courseId: Id, results: Fields) =>
    post(`${quizzes}/${quizId}/cookies?course_id=${courseId}`, { results, quiz_started: Date.now() }, objectResponse()),
  uploadQuestionFile: async (file: LocalFile, quizId: Id, questionId: Id) => {
    const subtype = file.type?.split('/').pop() ?? '';
    const isTyped = file.type && file.type !== 'application/octet-stream';
    const type = isTyped ? file.type : (mimeType(file.name ?? '') ?? file.type);
    const attachment = { uri: file.uri, type, name: file.name || subtype };
    return post(`${quizzes}/${quizId}/upload?question_id=${questionId}`, await formOf([['attachment', attachment]]), {
      ...objectResponse('EssayUploadResult'),
      headers: multipart,
    });
  },
  getResults: () => get(`${quizzes}/user_quizdata`, {}, objects('QuizAttempt')),
  getLeaderBoard: (quizId: Id) => get(`${quizzes}/${quizId}/leaderboard`, {}, objects('LeaderBoardEntry')),
  getSendResult: (quizId: Id, point: unknown, result: unknown) =>
    post(`${quizzes}/${quizId}/leaderboard`, { point, result }),
};

interface AssignmentPlace {
  lesson_topic_id: Id;
  assignment_id: Id;
}

const commentsOf = ({ lesson_topic_id, assignment_id }: AssignmentPlace) =>
  `${assignments}/${lesson_topic_id}/comments/${assignment_id}`;

export const assignmentEndpoints = {
  fetchAssignments: (
    accessToken: Token,
    { lesson_topic_id, ...params }: { lesson_topic_id: Id } & Query,
    appId?: string,
    appVersion?: string,
  ) =>
    get(`${assignments}/${lesson_topic_id}`, params, {
      ...list('AssignmentRecord'),
      explicit: { accessToken, appId, appVersion },
    }),
  uploadAssignment: async (file: LocalFile & { name: string }, lessonOrTopicId: Id, onUploadProgress?: OnProgress) => {
    const fileName = file.name.split('/').pop() ?? '';
    const attachment = { uri: file.uri, type: mimeType(fileName), name: file.name };
    return post(`${assignments}/${lessonOrTopicId}/upload`, await formOf([['attachment', attachment]]), {
      ...done('AssignmentRecord'),
      returns: 'response',
      headers: multipart,
      onUploadProgress,
    });
  },
  deleteAssignment: (id: Id, lessonOrTopicId: Id) =>
    del(`${assignments}/${lessonOrTopicId}/${id}`, {}, done('DeletedAssignment')),
  getAssignmentSingleComments: ({ lesson_topic_id, assignment_id, ...params }: AssignmentPlace & Query) =>
    get(commentsOf({ lesson_topic_id, assignment_id }), params, listResponse('BlogComment')),
  createAssignmentComment: ({ lesson_topic_id, assignment_id, ...fields }: AssignmentPlace & Fields) =>
    post(commentsOf({ lesson_topic_id, assignment_id }), fields, record('BlogComment')),
  /** Custom code relies on this spelling. */
  deleteAssignmenComment: ({ comment_id, ...assignment }: AssignmentPlace & { comment_id: Id }) =>
    del(`${commentsOf(assignment)}/${comment_id}`, {}, done('BlogComment')),
};
