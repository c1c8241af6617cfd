/*
 * Keeps downloads, queued requests and the records of courses in the local database, and works out
 * progress from them. A course's tree is what holds the parts together: lessons and topics are
 * stored as plain rows and take their progress from the tree when they are read. Changes that
 * depend on a stored tree run in a transaction, through a second instance that is bound to its
 * statements. Downloads and queued requests are read for every owner at once, so their callers
 * have to sort them.
 */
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
import { areCompleted, completeStep, courseBy, layOver, newsIn, readBy, type DoneStep } from '../../tree/progress';
import { makeLookUpTable } from '../../tree/studyOrder';
import type { DownloadRow, DownloadType } from '../downloads/kinds';
import type { Owner } from '../owner';
import type { QueuedRequest } from '../queue/queuedRequest';
import { singleton } from '../singleton';

/**
 * The message is translated when the error is made, so it is in the language of that moment and
 * can be shown as it is.
 */
export class NotStored extends Error {
  constructor() {
    super(t('common:contentOfflineMessage'));
  }
}

/** Fails for what was never downloaded. */
export function stored<Found>(found: Found | null): Found {
  if (!found) throw new NotStored();
  return found;
}

/**
 * Callers may pass a whole download row as the owner, so just the two columns are taken.
 * `viewerId` is dropped as well: an administrator who views as a member reads that member's rows.
 */
const mine = ({ siteId, userId }: Owner) => ({ siteId, userId });
/**
 * The number makes '42' and 42 the same key.
 */
const keyOf = (owner: Owner, id: Id) => ({ ...mine(owner), id: Number(id) });
/**
 * Gives a copy with the other course, so that the tree of that course is looked up afterwards. The
 * stored row stays as it is.
 */
const within = <Step extends Lesson | LearnTopic>(courseId: Id | undefined, step: Step): Step =>
  courseId ? { ...step, course: Number(courseId) } : step;
/**
 * Keeps the order of the rows, not that of the ids. An id without a row is left out silently.
 */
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

  /**
   * The work has to use the `query` it is given. Calls on `this` would go past the transaction's
   * statements and wouldn't be undone with it.
   */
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

  /** The queries that each kind of record has. Saving takes a row over from whoever had it. */
  private recordsIn<Post extends { id: number }>(model: Model) {
    // Asked for at each call, not once: the fields below are filled before the constructor's body
    // runs, when `statements` isn't set yet. A table taken here at once would miss the
    // transaction.
    const table = () => this.table<Post & Owner>(model);
    return {
      save: async (owner: Owner, post: Post) => (await table()).save([{ ...post, ...mine(owner) }]),
      update: async (owner: Owner, post: Post) =>
        (await table()).update(keyOf(owner, post.id), { ...post, ...mine(owner) }),
      delete: async (owner: Owner, id: Id) => (await table()).delete(keyOf(owner, id)),
      // The owner is spread last, so no criteria can reach into another member's rows.
      find: async (owner: Owner, criteria?: object): Promise<Post[]> =>
        (await table()).find({ ...criteria, ...mine(owner) }),
      get: async (owner: Owner, id: Id): Promise<Post | null> => (await table()).findOne(keyOf(owner, id)),
      ids: async (owner: Owner): Promise<Set<unknown>> => new Set(await (await table()).findIds(mine(owner))),
    };
  }

  /**
   * These have to stand above the fields that borrow their functions, since fields are filled from
   * top to bottom.
   */
  private readonly courses = this.recordsIn<Course>(CourseModel);
  private readonly trees = this.recordsIn<{ id: number; data: CourseTree }>(CourseDetailsModel);
  private readonly lessons = this.recordsIn<Lesson>(LessonModel);
  private readonly topics = this.recordsIn<LearnTopic>(TopicModel);
  private readonly members = this.recordsIn<MemberRecord>(MemberModel);

  saveCourse = this.courses.save;
  updateCourse = this.courses.update;
  deleteCourse = this.courses.delete;
  getSingleCourse = this.courses.get;
  /**
   * No `ids` gives all of the owner's courses, an empty list gives none.
   */
  fetchCourses = async (owner: Owner, ids?: Id[]) => {
    const courses = await this.courses.find(owner);
    return ids ? among(courses, ids) : courses;
  };

  /** Of every member and site. */
  listCourses = async () => (await this.table<{ id: number } & Owner>(CourseModel)).find();

  /**
   * A tree is stored whole under `data`, in a row with the course's id.
   */
  saveCourseDetails = (owner: Owner, id: Id, data: CourseTree) => this.trees.save(owner, { id: Number(id), data });
  updateCourseDetails = (owner: Owner, id: Id, data: CourseTree) => this.trees.update(owner, { id: Number(id), data });
  deleteCourseDetails = this.trees.delete;
  /**
   * Null for a course without a stored tree, and also for an undefined id, which never reaches the
   * database.
   */
  getCourseDetails = async (owner: Owner, id: Id | undefined) =>
    id === undefined ? null : ((await this.trees.get(owner, id))?.data ?? null);

  saveLesson = this.lessons.save;
  updateLesson = this.lessons.update;
  deleteLesson = this.lessons.delete;
  /** As a part of the given course: a step may belong to several. */
  getLesson = async (owner: Owner, id: Id, courseId?: Id) => {
    // `stored` comes first: spreading a null would make an object with nothing but a course, and
    // the missing lesson would go unnoticed.
    const lesson = within(courseId, stored(await this.lessons.get(owner, id)));
    // `lesson.course` is the given course by now, or the row's own if none was given. Without a
    // tree the lesson is returned as it was stored.
    const tree = await this.getCourseDetails(owner, lesson.course);
    return tree ? readBy(tree).lesson(lesson) : lesson;
  };
  getLessonsOfCourse = (owner: Owner, course: Id) => this.lessons.find(owner, { course });

  saveTopic = this.topics.save;
  updateTopic = this.topics.update;
  deleteTopic = this.topics.delete;
  getSingleTopic = async (owner: Owner, id: Id, courseId?: Id) => {
    const topic = within(courseId, stored(await this.topics.get(owner, id)));
    const tree = await this.getCourseDetails(owner, topic.course);
    return tree ? readBy(tree).topic(topic) : topic;
  };
  /** Without those that the teacher has taken out since their download. */
  loadTopicsOfLesson = async (owner: Owner, lesson: Id, courseId?: Id) => {
    const topics = (await this.topics.find(owner, { lesson })).map((topic) => within(courseId, topic));
    // The first topic speaks for the rest. With no topics the id is undefined, the tree null, and
    // the empty list is returned below.
    const tree = await this.getCourseDetails(owner, topics[0]?.course);
    const node = tree && makeLookUpTable(tree).lesson[Number(lesson)];
    // Without a tree, or with one that doesn't know the lesson, nothing tells which topics were
    // taken out, so the stored ones all stay.
    if (!node) return topics;
    return topics.filter((topic) => node.topics?.some(({ id }) => id === topic.id)).map(readBy(tree).topic);
  };

  updateMember = this.members.update;
  getCourseMembers = async (owner: Owner, ids: Id[]) => among(await this.members.find(owner), ids);

  /** The ids of the records that the owner still has, by their kind. */
  async getOwnedIds(owner: Owner): Promise<Partial<Record<DownloadType, Set<unknown>>>> {
    // The names on the right become the keys of the result and have to be download types. Kinds
    // that aren't listed here, such as `asset`, are absent from the result, which doesn't mean
    // that the owner has none.
    const { courses: course, trees: courseDetails, lessons: lesson, topics: topic } = this;
    const tables = Object.entries({ course, courseDetails, lesson, topic });
    return Object.fromEntries(
      await Promise.all(tables.map(async ([kind, { ids }]) => [kind, await ids(owner)] as const)),
    );
  }

  /** Changes the tree of a stored course. Its lessons and topics are read by it. */
  private changeTree(owner: Owner, courseId: Id | undefined, change: (tree: CourseTree) => CourseTree) {
    // Reading and writing share one transaction, so that no other change to the tree is lost
    // between them.
    return this.inTransaction(async (query) => {
      const tree = await query.getCourseDetails(owner, courseId);
      const changed = tree && change(tree);
      // A change that returns the very same object has altered nothing and isn't written, so
      // `change` must return a new tree and not edit the old one. A tree was found, hence
      // `courseId` is defined.
      if (changed && changed !== tree) await query.updateCourseDetails(owner, courseId!, changed);
    });
  }

  /** Writes what the site has just said of a lesson or topic over the downloaded course, where there is one. */
  async refreshStep(owner: Owner, type: 'lesson' | 'topic', step: Lesson | LearnTopic) {
    await (type === 'lesson' ? this.updateLesson(owner, step) : this.updateTopic(owner, step));
    // The step's own row isn't enough: reading it lays the tree over it, and an old tree would
    // bring the old progress back.
    await this.changeTree(owner, step.course, (tree) => layOver(tree, newsIn(type, step)));
  }

  /** Lays a completed step over a stored course, with the percent that follows. All of it, or nothing. */
  completeStep = (owner: Owner, courseId: Id, step: DoneStep) =>
    this.inTransaction(async (query) => {
      // A missing course or tree throws inside the transaction, before the first write. The course
      // is then derived from the new tree, so that its percent agrees with the steps.
      const course = stored(await query.getSingleCourse(owner, courseId));
      const tree = completeStep(stored(await query.getCourseDetails(owner, courseId)), step);
      await query.updateCourse(owner, courseBy(tree, course));
      await query.updateCourseDetails(owner, courseId, tree);
    });

  /**
   * Refuses while a topic of the lesson is open, and does so before anything is written. Any
   * action but 'complete' marks the lesson as not completed, and passes the same check.
   */
  async completeLesson(owner: Owner, lessonId: Id, courseId: Id, action: Completion): Promise<Lesson> {
    const { id } = await this.getLesson(owner, lessonId);
    if (!areCompleted(await this.loadTopicsOfLesson(owner, lessonId, courseId))) {
      throw new Error('learndash_json_lesson_topics_not_completed');
    }
    await this.completeStep(owner, courseId, { type: 'lesson', id, completed: action === 'complete' });
    // Read again, since the progress now comes from the tree that was just written.
    return this.getLesson(owner, lessonId, courseId);
  }

  /**
   * Works like `completeLesson`, but has no parts to check first. The first read makes a topic
   * that isn't stored fail with `NotStored`, and gives its id as a number.
   */
  async completeTopic(owner: Owner, topicId: Id, _lessonId: Id, courseId: Id, action: Completion): Promise<LearnTopic> {
    const { id } = await this.getSingleTopic(owner, topicId);
    await this.completeStep(owner, courseId, { type: 'topic', id, completed: action === 'complete' });
    return this.getSingleTopic(owner, topicId, courseId);
  }
}

export const getSqliteQuery = singleton(() => new SqliteQuery());
