import type { ComponentType, ReactNode } from 'react';
import type { Completion } from '@/api';
import type { LearnTopic, Lesson, QuizRecord } from '@/api/records';
import type { Id } from '@/lib/id';
import type { QuizPlace } from '@/quiz/actions';
import type { LessonViewModel, LearnTopicViewModel } from '../viewModels';
import type { displayRules, Refusal } from './rules';

/** For custom code that shows a step inside a screen of its own. */
export interface EmbeddingProps {
  courseId?: Id;
  lessonId?: Id;
  topicId?: Id;
  /** Both count only together with `courseId` and `lessonId`. */
  hidePrevNext?: boolean;
  hideBackToCourse?: boolean;
  lightMode?: boolean;
  buttonContainerStyle?: object;
}

type Slot = ComponentType<any> | undefined;

/** All that tells a lesson from a topic. Each screen fills this in, and `StepView` does the rest. */
export interface Step extends ReturnType<typeof displayRules> {
  kind: 'lesson' | 'topic';
  id: number;
  courseId: Id;
  courseRouteName?: string;
  record: Lesson | LearnTopic;
  viewModel: LessonViewModel | LearnTopicViewModel;
  subtitle: ReactNode;
  pageUrl: string;
  topics?: readonly LearnTopic[];
  quizzes: QuizRecord[] | null;
  /** Goes with the request for one of its quizzes. */
  place: QuizPlace;
  isOpenToGuest: boolean;
  isTimed: boolean;
  /** The site refuses the content, so only the header and the title show. */
  isRefused?: boolean;
  loading: boolean;
  /** Only what a list says of it is there. */
  hasFailed?: boolean;
  completing: boolean;
  videoWatched: boolean;

  reload: () => void;
  setVideoWatched: () => void;
  complete: (action: Completion) => void;
  refusalAfter: (spentSeconds: number) => Refusal | undefined;
  nextLockedAlert: () => void;

  hookApi: 'lessonSingleScreenApi' | 'learnTopicSingleScreenApi';
  /** The slots that each hook object names in its own way. */
  slots: Record<'Header' | 'Title' | 'MaterialsTitle' | 'Action', Slot>;
  /** What the slots get under names of the lesson's or topic's own. */
  slotProps: Record<'header' | 'video' | 'after' | 'action', object>;
  /** What two props that `StepView` makes are called for the slots. */
  propNames: Record<'onComplete' | 'videoStyle', string>;
  afterContent?: ReactNode;
  transformActionBar: (bar: ReactNode) => ReactNode;
}
