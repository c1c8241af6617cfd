import type { Completion } from '@/api';
import type { Course, CourseTree, LearnTopic, Lesson, MemberRecord } from '@/api/records';
import { t } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import type { Statements } from '@/platform/database';
import { SqliteDatabase } from '../database/SqliteDatabase';
import {
  CourseDetailsModel,
  CourseModel,
  DownloadModel,
  LessonModel,
  MemberModel,
  QueuedRequestModel,
  TopicModel,
  type Model,
} from '../database/tables';
import type { DownloadRow, DownloadType } from '../downloads/kinds';
import type { Owner } from '../owner';
import type { QueuedRequest } from '../queue/queuedRequest';
import { singleton } from '../singleton';
import {
  areCompleted,
  calculateCourseProgression,
  changedSteps,
  completeCourseDetailsLesson,
  completeCourseDetailsTopic,
  firstQuizOf,
  setAccess,
  updateCourseProgression,
} from './progress';

/** Fails for what was never downloaded. */
export function stored<Found>(found: Found | null): Found {
  if (!found) throw new Error(t('common:contentOfflineMessage'));
  return found;
}

const mine = ({ siteId, userId }: Owner) => ({ siteId, userId });
const keyOf = (owner: Owner, id: Id) => ({ ...mine(owner), id: Number(id) });
const among = <Row extends { id: Id }>(rows: Row[], ids: Id[]) =>
  rows.filter((row) => ids.some((id) => isSameId(id, row.id)));

/** All reads and writes of the local database. Courses and their parts are only ever found by their owner. */
export class SqliteQuery {
  private readonly database = new SqliteDatabase();
  private readonly statements?: Statements;

  /** Given the statements of a transaction, it works inside that. */
  constructor(statements?: Statements) {
    this.statements = statements;
  }

  private table<Row extends object>(model: Model) {
    return this.database.getRepository<Row>(model, this.statements);
  }

  private downloads = () => this.table<DownloadRow>(DownloadModel);
  private requests = () => this.table<QueuedRequest>(QueuedRequestModel);

  private async inTransaction<Result>(work: (query: SqliteQuery) => Promise<Result>) {
    return (await this.database.getManager()).transaction((statements) => work(new SqliteQuery(statements)));
  }

  saveDownloads = async (rows: DownloadRow[]) => (await this.downloads()).save(rows);
  fetchDownloads = async () => (await this.downloads()).find();
  deleteDownload = async (id: string) => (await this.downloads()).delete({ id });
  deleteChildDownloads = async (parentId: string) => (await this.downloads()).delete({ parentId });

  saveQueuedRequest = async (request: QueuedRequest) => (await this.requests()).save([request]);
  fetchQueuedRequests = async () => (await this.requests()).find();
  deleteQueuedRequest = async (id: string) => (await this.requests()).delete({ id });

  /** The same queries for each kind of record. Saving takes a row over from whoever had it. */
  private recordsIn<Post extends { id: number }>(model: Model) {
    const table = () => this.table<Post & Owner>(model);
    return {
      save: async (owner: Owner, post: Post) => (await table()).save([{ ...post, ...mine(owner) }]),
      update: async (owner: Owner, post: Post) =>
        (await table()).update(keyOf(owner, post.id), { ...post, ...mine(owner) }),
      delete: async (owner: Owner, id: Id) => (await table()).delete(keyOf(owner, id)),
      find: async (owner: Owner, criteria?: object): Promise<Post[]> =>
        (await table()).find({ ...criteria, ...mine(owner) }),
      get: async (owner: Owner, id: Id): Promise<Post | null> => (await table()).findOne(keyOf(owner, id)),
      ids: async (owner: Owner): Promise<Set<unknown>> => new Set(await (await table()).findIds(mine(owner))),
    };
  }

  private readonly courses = this.recordsIn<Course>(CourseModel);
  private readonly trees = this.recordsIn<{ id: number; data: CourseTree }>(CourseDetailsModel);
  private readonly lessons = this.recordsIn<Lesson>(LessonModel);
  private readonly topics = this.recordsIn<LearnTopic>(TopicModel);
  private readonly members = this.recordsIn<MemberRecord>(MemberModel);

  saveCourse = this.courses.save;
  updateCourse = this.courses.update;
  deleteCourse = this.courses.delete;
  getSingleCourse = this.courses.get;
  fetchCourses = async (owner: Owner, ids?: Id[]) => {
    const courses = await this.courses.find(owner);
    return ids ? among(courses, ids) : courses;
  };

  saveCourseDetails = (owner: Owner, id: Id, data: CourseTree) => this.trees.save(owner, { id: Number(id), data });
  updateCourseDetails = (owner: Owner, id: Id, data: CourseTree) => this.trees.update(owner, { id: Number(id), data });
  deleteCourseDetails = this.trees.delete;
  getCourseDetails = async (owner: Owner, id: Id) => (await this.trees.get(owner, id))?.data ?? null;

  saveLesson = this.lessons.save;
  updateLesson = this.lessons.update;
  deleteLesson = this.lessons.delete;
  getLesson = async (owner: Owner, id: Id) => stored(await this.lessons.get(owner, id));
  getLessonsOfCourse = (owner: Owner, course: Id) => this.lessons.find(owner, { course });

  saveTopic = this.topics.save;
  updateTopic = this.topics.update;
  deleteTopic = this.topics.delete;
  getSingleTopic = async (owner: Owner, id: Id) => stored(await this.topics.get(owner, id));
  loadTopicsOfLesson = (owner: Owner, lesson: Id) => this.topics.find(owner, { lesson });

  updateMember = this.members.update;
  getCourseMembers = async (owner: Owner, ids: Id[]) => among(await this.members.find(owner), ids);

  /** The ids of the records that the owner still has, by their kind. */
  async getOwnedIds(owner: Owner): Promise<Partial<Record<DownloadType, Set<unknown>>>> {
    const { courses: course, trees: courseDetails, lessons: lesson, topics: topic } = this;
    const tables = Object.entries({ course, courseDetails, lesson, topic });
    return Object.fromEntries(
      await Promise.all(tables.map(async ([kind, { ids }]) => [kind, await ids(owner)] as const)),
    );
  }

  /** Runs a change of a course and its tree, and stores both with the progress that follows. All of it, or nothing. */
  private changeCourse<Step>(
    owner: Owner,
    courseId: Id,
    change: (query: SqliteQuery, course: Course, tree: CourseTree) => Promise<Step>,
  ) {
    return this.inTransaction(async (query) => {
      const course = stored(await query.getSingleCourse(owner, courseId));
      const tree = stored(await query.getCourseDetails(owner, courseId));
      const step = await change(query, course, tree);
      await query.updateCourse(owner, updateCourseProgression(course, calculateCourseProgression(tree)));
      await query.updateCourseDetails(owner, courseId, tree);
      return step;
    });
  }

  /** The site's newer tree also tells of steps that were not opened since their download. */
  async refreshCourseDetails(owner: Owner, courseId: Id, tree: CourseTree) {
    const before = await this.getCourseDetails(owner, courseId);
    if (!before) return;
    await this.inTransaction(async (query) => {
      await query.updateCourseDetails(owner, courseId, tree);
      for (const lesson of changedSteps(before, tree, 'lesson')) await query.updateLesson(owner, lesson);
      for (const topic of changedSteps(before, tree, 'topic')) await query.updateTopic(owner, topic);
    });
  }

  async setTopicAccess(owner: Owner, id: Id, isOpen: boolean) {
    const topic = await this.getSingleTopic(owner, id);
    setAccess(topic, isOpen);
    await this.updateTopic(owner, topic);
  }

  completeLesson = (owner: Owner, lessonId: Id, courseId: Id, action: Completion) =>
    this.changeCourse(owner, courseId, async (query, course, tree): Promise<Lesson> => {
      const completed = action === 'complete';
      const lesson = { ...(await query.getLesson(owner, lessonId)), completed };
      if (!areCompleted(await query.loadTopicsOfLesson(owner, lessonId))) {
        throw new Error('learndash_json_lesson_topics_not_completed');
      }
      // The lesson itself still counts as it was.
      if (areCompleted(await query.getLessonsOfCourse(owner, courseId))) setAccess(firstQuizOf(course), completed);
      if (lesson.next_lesson) {
        const next = await query.getLesson(owner, lesson.next_lesson);
        setAccess(next, completed);
        await query.updateLesson(owner, next);
        if (next.topics?.[0]) await query.setTopicAccess(owner, next.topics[0], completed);
      }
      completeCourseDetailsLesson(tree, course, lessonId, completed);
      await query.updateLesson(owner, lesson);
      return lesson;
    });

  completeTopic = (owner: Owner, topicId: Id, lessonId: Id, courseId: Id, action: Completion) =>
    this.changeCourse(owner, courseId, async (query, _course, tree): Promise<LearnTopic> => {
      const completed = action === 'complete';
      const lesson = await query.getLesson(owner, lessonId);
      const topic = { ...(await query.getSingleTopic(owner, topicId)), completed };
      // The topic itself still counts as it was.
      if (areCompleted(await query.loadTopicsOfLesson(owner, lessonId))) setAccess(firstQuizOf(lesson), completed);
      if (topic.next_topic) await query.setTopicAccess(owner, topic.next_topic, completed);
      completeCourseDetailsTopic(tree, lessonId, topicId, completed);
      await query.updateLesson(owner, lesson);
      await query.updateTopic(owner, topic);
      return topic;
    });
}

export const getSqliteQuery = singleton(() => new SqliteQuery());
