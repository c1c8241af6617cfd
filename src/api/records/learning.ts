import type { AvatarUrls, Count, FeaturedMedia, NativeBlock, Rendered } from './common';
import type { Author, MemberRecord } from './members';
import type { SiteProduct } from './purchases';
import type { AccessRecord } from './links';

/** Why a course, lesson or quiz can't be opened. */
export interface AccessError {
  code?: string;
  message?: string;
}

export interface AssignmentUploadSettings {
  /** A list with gaps comes as a record. */
  file_extensions?: string[] | Record<string, string>;
  /** In megabytes. */
  file_size_limit?: Count;
  grading_type?: { upload_limit_count?: Count; auto_approve?: boolean; can_delete?: boolean };
}

export interface LessonSettings {
  assignment_upload?: AssignmentUploadSettings;
  video?: {
    shown?: string;
    auto_start?: boolean;
    show_controls?: boolean;
    shown_after_lesson_video_auto_complete?: boolean;
    shown_after_lesson_video_auto_complete_delay?: Count;
    shown_after_lesson_video_show_complete_button?: boolean;
    cookie_key?: string;
  };
}

interface LearningItem {
  id: number;
  title?: Rendered;
  content?: Rendered & { short?: string };
  /** A list, or its JSON text. */
  content_native?: NativeBlock[] | string;
  excerpt?: Rendered;
  link?: string;
  author?: number;
  date?: string;
  date_gmt?: string;
  has_course_access?: boolean;
  has_content_access?: boolean;
  completed?: boolean;
  quiz_completed?: boolean;
  video?: string;
  materials?: string;
  error_message?: AccessError;
  can_comment?: boolean;
  tq_access?: AccessRecord;
}

interface CourseStep extends LearningItem {
  course?: number;
  menu_order?: number;
  duration?: { min?: number; cookie_key?: string };
  assignment_upload?: boolean;
  settings?: LessonSettings;
  quizzes?: number[];
}

export interface LearnTopic extends CourseStep {
  lesson?: number;
  next_topic?: number;
  _embedded?: {
    author?: Author[];
    quizzes?: QuizRecord[];
    lesson?: Lesson[];
    course?: Course[];
    next_topic?: LearnTopic[];
  };
}

export interface Lesson extends CourseStep {
  next_lesson?: number;
  is_sample?: boolean;
  /** The ids of its topics, in their order. */
  topics?: number[];
  _embedded?: { author?: Author[]; quizzes?: QuizRecord[]; course?: Course[] };
}

/** What a quiz view reads of a quiz's options; a leading underscore is part of each name. */
export interface QuizSettings {
  _timeLimit?: number;
  _autostart?: boolean;
  _quiz_saving?: { quiz_resume?: boolean; quiz_resume_cookie_send_timer?: number };
  _questionRandom?: boolean;
  _formActivated?: boolean;
  _formShowPosition?: number;
  _showReviewQuestion?: boolean;
  _quizSummaryHide?: boolean;
  _forcingQuestionSolve?: boolean;
  _hideAnswerMessageBox?: boolean;
  _disabledAnswerMark?: boolean;
  _numberedAnswer?: boolean;
  _hideQuestionPositionOverview?: boolean;
  _hideQuestionNumbering?: boolean;
  _showCategory?: boolean;
  _showPoints?: boolean;
  _titleHidden?: boolean;
  _showCategoryScore?: boolean;
  _hideResultQuizTime?: boolean;
  _hideResultPoints?: boolean;
  _hideResultCorrectQuestion?: boolean;
  _showAverageResult?: boolean;
  _toplistActivated?: boolean;
  _toplistData?: { toplistDataShowLimit?: number; toplistDataShowIn?: number | boolean };
  _btnRestartQuizHidden?: boolean;
  _btnViewQuestionHidden?: boolean;
  _resultGradeEnabled?: boolean;
  _resultText?: unknown;
}

export interface QuizFormField {
  id: number | string;
  type?: string;
  fieldname?: string;
  required?: boolean;
  data?: unknown;
}

/** What is known of one question of a saved attempt. */
export interface ReviewBoxEntry {
  solved?: boolean;
  correct?: boolean;
  incorrect?: boolean;
  review?: boolean;
  /** Set by the site alone. */
  item?: { lockQuestion?: boolean };
}

/** By the question's position, from 0. The site sends null for a position without an entry. */
export type ReviewBox = (ReviewBoxEntry | null | undefined)[];

export interface QuizResumeData {
  items?: { randomQuestions?: boolean; randomOrder?: Count[] };
  main?: { reviewBox?: ReviewBox; lastQuestion?: Count | null; nextQuestion?: Count | null };
}

export interface QuizRecord extends Omit<LearningItem, 'title'> {
  title?: Rendered | string;
  menu_order?: number;
  mode?: string;
  can_take_again?: boolean;
  form?: QuizFormField[];
  settings?: QuizSettings;
  /** The progress of an attempt that was left. */
  quiz_resume_activity?: { data?: QuizResumeData };
  _embedded?: { author?: Author[] };
}

interface Pictures {
  small?: string;
  large?: string;
}

export interface CourseSection {
  section_title?: string;
  lessons_list?: number[];
  completed?: boolean;
}

export interface Course extends LearningItem {
  featured_media?: Pictures;
  cover_media?: Pictures;
  lessons?: CourseSection[];
  /** Percent. */
  progression?: Count;
  can_enroll?: boolean;
  is_closed?: boolean;
  hide_content_table?: boolean;
  purchasable?: boolean;
  price?: Rendered;
  offline_disabled?: boolean;
  show_start?: boolean;
  last_activity_time?: string;
  certificate?: { available?: boolean; link?: string; filename?: string };
  members?: MemberRecord[];
  enrolled_members?: Count;
  /** Where nothing was set, PHP sends an empty list. */
  course_status?: { is_seats_available?: boolean | number | null; btn_text?: string } | [] | null;
  course_completion_page?: string | null;
  access_list?: number[];
  /** The ids of the products that open it. */
  iap_products?: Count[];
  group?: number;
  forum?: number;
  categories?: number[];
  _embedded?: {
    author?: Author[];
    /** The first is the author. */
    members?: MemberRecord[];
    quizzes?: QuizRecord[] | QuizRecord[][];
    categories?: CourseCategory[] | CourseCategory[][];
    iap_products?: SiteProduct[][];
  };
}

export type StepType = 'lesson' | 'topic' | 'quiz';

/** A lesson, topic or quiz in the tree of its course. */
export interface TreeNode {
  id: number;
  title?: string;
  completed?: boolean;
  has_content_access?: boolean;
  has_course_access?: boolean;
  error_message?: AccessError;
  /** Percent. */
  progression?: number;
  /** Of a lesson. */
  topics?: TreeNode[];
  /** Of a lesson or a topic. */
  quiz?: TreeNode[];
  /** Of a quiz. */
  can_take_again?: boolean;
}

export interface StudyStep {
  id: number;
  type: StepType;
  /** The course, lesson or topic that holds it. */
  parent: number;
  completed?: boolean;
}

export interface CourseTree {
  lessons?: TreeNode[];
  /** The course's own, final quizzes. */
  quiz?: TreeNode[];
  /** Every step in the order of study. */
  prenext?: StudyStep[];
}

export interface Certificate {
  title?: Rendered;
  date?: string;
  link?: string;
  filename?: string;
}

export interface CourseCategory {
  id: number;
  name?: string;
  count?: number;
  icon?: Pictures;
  /** The ids of its first courses. */
  courses?: number[];
}

export interface AssignmentRecord {
  id: number;
  link?: string;
  title?: Rendered;
  content?: Rendered;
  content_native?: NativeBlock[] | string;
  file_link?: string;
  assignment_status?: { status?: string; label?: string };
  author_name?: string;
  date_gmt?: string;
  can_comment?: boolean;
  comment_status?: string;
  comments_count?: Count;
  lesson?: number;
  topic?: number;
  featured_media?: number;
  _embedded?: {
    author?: (Author & { avatar?: AvatarUrls })[];
    replies?: unknown[][];
    'wp:featuredmedia'?: FeaturedMedia[];
  };
}

export interface DeletedAssignment {
  previous?: AssignmentRecord;
}
