/*
 * Defines the offline tables as compact strings of fields and parses them into column definitions
 * on request. Shared fragments such as `post` and `progress` are spliced into several models, so a
 * change to one alters each table that uses it. The list of models drives the table names, the
 * types and `defineTables`, which also lets custom code adjust the lesson columns.
 */
import { getExternalCodeSetup } from '@/hooks';

export interface Column {
  /** "int", "text", "boolean", "json" or "list". Custom code may name others. */
  type: string;
  /**
   * Only an explicit false makes the column NOT NULL. A column that custom code adds without this
   * flag accepts null.
   */
  nullable?: boolean;
}
export type Columns = Record<string, Column>;

/** Reads "id:int title:json? link?": a column is text unless it names its type, and "?" lets it be null. */
const columns = (list: string): Columns =>
  Object.fromEntries(
    list
      .trim()
      .split(/\s+/)
      .map((column) => {
        // "title:json?" loses its mark and splits into "title" and "json", while "link?" has no
        // second part and becomes text. The mark is then looked up in the untouched string.
        const [name, type = 'text'] = column.replace('?', '').split(':');
        return [name, { type, nullable: column.endsWith('?') }];
      }),
  );

/**
 * None of these may be null, so a record must carry its owner to be saved. Yet `id` alone is the
 * key: if members 1 and 2 both save record 7, one row remains, owned by whoever saved last.
 */
const owned = 'siteId:int userId:int id:int';
const post = `${owned} title:json? content:json? date? date_gmt? modified? modified_gmt? link? slug?`;
const outline = 'author:int? excerpt:json? menu_order:int?';
const access = 'has_course_access:boolean? has_content_access:boolean?';
const progress = 'quizzes:json? completed:boolean? quiz_completed:boolean? error_message:json?';
const stepDetails = 'content_native:json? _links:json? _embedded:json? settings:json?';

/** A table with the fields that a record keeps as a row of it. */
const model = <Name extends string>(name: Name, fields: string) => ({ name, fields });

export const CourseModel = model(
  'Course',
  `${post} ${outline} featured_media:json? cover_media:json? ${access} materials? purchasable:boolean?
    price:json? hide_content_table:boolean? progression:int? is_closed:boolean? points:int? duration:json?
    categories:list? tags:list? module:list? video? group:int? forum:int? lessons:json? ${progress} parent:int?
    last_activity_time? certificate:json? content_native:json? excerpt_native:json? _embedded:json? _links:json?
    tqapp_products:json? featured:boolean? access_list:list? tq_access:json?`,
);
export const CourseDetailsModel = model('CourseDetails', `${owned} data:json`);
export const LessonModel = model(
  'Lesson',
  `${post} ${outline} ${access} featured_media:json? course:int? next_lesson:int? duration:json? materials?
    video? assignment_upload:boolean? is_sample:boolean? topics:json? ${progress} ${stepDetails} complexity?
    module:list? tq_access:json?`,
);
export const TopicModel = model(
  'Topic',
  `${post} materials? ${outline} ${access} featured_media:json? course:int? lesson:int? next_topic:int?
    duration:json? video? assignment_upload:boolean? category:list? tag:list? ${progress} ${stepDetails} guid:json?
    module:list? password? tq_access:json?`,
);
/**
 * The id is text here, so it doesn't replace SQLite's rowid, and rows read in rowid order keep
 * their place in the queue.
 */
export const DownloadModel = model(
  'Download',
  `id userId:int siteId:int postId:int? type status dateAdded:int dateCompleted:int? lastModified:int?
    recursive:boolean? parentId? path? mime? attempts:int? url? assetId?`,
);
export const MemberModel = model(
  'Member',
  `siteId:int userId:int avatar_urls:json? bbp_user_profile_url? description? forum_role? id:int link?
    loggedin_user_permissions:json? name? nicename? points:int? push_notification_settings:json?
    replies_created_count:int? slug? topics_started_count:int? url? user_points:json? member_rest:json? meta:json?
    _links:json?`,
);
export const QueuedRequestModel = model(
  'QueuedRequest',
  `id siteId:int userId:int courseId:int api args:json status dateAdded:int attempts:int
    onSuccess:json? onError:json?`,
);

/**
 * A model must be listed here to get columns from `defineTables` and a place in `TableName`.
 */
const models = [
  CourseModel,
  CourseDetailsModel,
  LessonModel,
  TopicModel,
  DownloadModel,
  MemberModel,
  QueuedRequestModel,
];

export type Model = (typeof models)[number];
export type TableName = Model['name'];
export const tableNames = models.map(({ name }) => name);

/** The columns of every table. Each has the key `id`. */
export function defineTables() {
  const tables = Object.fromEntries(models.map(({ name, fields }) => [name, columns(fields)]));
  // The setup is asked at each call, so custom columns must be registered before the tables are
  // defined. The result replaces the parsed lesson columns below.
  const Lesson = { ...getExternalCodeSetup().sqliteApi.lessonEntities(tables.Lesson!) };
  return { ...tables, Lesson } as Record<TableName, Columns>;
}
