import type { ReactNode } from 'react';
import { component, filter, flag, hookObject, predicate, value } from '../hookObject';
import type { Params } from './types';

export type MaterialsInputs =
  'global colors t materials tagsStyles materialsStyles baseFontStyle navigation onLinkPress';
export type WebViewInputs = 'online t source global colors';
export type StepLinks = 'onQuizClick onLessonClick onTopicClick global colors t prevObject nextObject courseId';
type OfflineInputs = 'global t containerStyle emptyListStyle';

export class CoursesHooksApi extends hookObject({
  fetchParamsFilter: filter<Params>(),
  subFiltersFilter: filter<string[]>(),
  fetchCategoriesParamsFilter: filter<Params>(),
  categoriesSubFiltersFilter: filter<string[]>(),
  courseViewModelFilter: filter<any, [course: any, ...options: any[]]>(),
  WidgetItemCourseComponent: component<'viewModel global colors textColor inList wStyles locale online labels'>(),
  CourseTitleComponent: component<'styles title'>(),
  CourseAuthorComponent: component<'global colors userId hideAuthor'>(),
  CourseDateComponent: component<'showDate styles date'>(),
}) {}

export class CourseSingleApi extends hookObject({
  filterIncomingCourseProps: filter<Record<string, any>>(),

  // The header
  HeaderRightComponent:
    component<'global colors t courseVM isShowingOpenCourseForGuestUser contentStyle completionPageLoading'>(),
  CourseTitleComponent: component<'course _globalStyles colors styles lightStyle animatedOpacity'>(),
  headerAuthorRenderer: component<'user lightStyle t onPress global loadingInProgress userId'>(),
  isCourseStatusHidden: predicate<[course: any, hasStarted: boolean, courseTree: any]>(false),
  isCategoryTagsHidden: predicate<[course: any]>(false),
  CourseHeaderDetails: component(),
  CourseStartedHeaderDetails: component<'global colors t courseVM styles formatDateFunc'>(),
  DownloadIcon: component<'status start cancel openOptions size lightStyle colors idleIconColor'>(),
  DownloadProgressComponent: component<'onPress colors progress size lightStyle containerStyle'>(),

  // The content tree
  CourseContentTitle: component<'globalStyle t labels isCollapsable expanded hideAll expand'>(),
  CourseSectionItem: component<
    'item progression globalStyle colors allowNavigation' | 'onItemPress StepsComponent IconComponent count icon'
  >(),
  LessonProgressStepsComponent: component<'t item colors count course blockType completedSteps'>(),
  QuizSectionTitle: component<'global t'>(),
  CourseQuizItem: component<'item style global colors skipProgress onPress'>(),
  showLessonsCount: flag(true, true),
  showQuizzesCount: flag(true, true),

  // The description and materials
  isCourseDescriptionHidden: predicate<[course: any]>(false),
  CourseDescriptionSectionTitle: component<'global t shouldRenderBlocks courseVM labels'>(),
  CourseDescriptionReadMoreComponent: component(),
  WebViewDescriptionComponent: component<WebViewInputs>(),
  WebViewOfflineComponent: component<OfflineInputs>(),
  CourseMaterialsSectionTitle: component<'global t labels'>(),
  CourseMaterialsComponent: component<MaterialsInputs>(),

  transformCourseActionButtons: filter<ReactNode>(),
}) {
  static readonly API_NAME = 'courseSingleApi';
}

/** What the screens of a lesson and of a lesson's topic have in common. */
const step = {
  PrevNextComponent: component<StepLinks>(),
  VideoProgressionComponent: component<'controls autoPlay videoCallback'>(),
  WebViewContentComponent: component<WebViewInputs>(),
  OfflineComponent: component<OfflineInputs>(),
  MaterialsComponent: component<MaterialsInputs>(),
  AfterMaterialsComponent: component<'global colors labels t lesson topic lessonOrder prevObject nextObject'>(),

  AssignmentsHeader: component<'global t totalAssignments approved'>(),
  AssignmentItemIcon: component<'icon styles'>(),
  AssignmentItemTitle: component<'title style'>(),
  AssignmentItemStatus: component<'global text containerStyle textStyle'>(),
  AssignmentItemComment: component<'pressHandler tintColor containerStyle count size global lightMode'>(),
  AssignmentItemDownload: component<'pressHandler tintColor containerStyle size global lightMode'>(),
  AssignmentItemDownloadProgress: component<'progress unfilledColor tintColor'>(),
};

export class LessonSingleScreenHooksApi extends hookObject({
  ...step,
  lessonViewModelFilter: filter<any, [lesson: any]>(),
  LessonScreenHeader: component(),
  LessonTitleComponent: component(),
  LessonMaterialsSectionTitle: component<'global t'>(),
  LessonActionComponent: component<'showComplete global colors t'>(),
  transformLessonActionButtons: filter<ReactNode>(),
  PrevNextPlaceholder: component<'global'>(),
  topicNavigationFilter: filter(),
}) {
  static readonly API_NAME = 'lessonSingleScreenApi';
}

type AfterContent = (topic: any, global: any, colors: any, navigation: any) => ReactNode;

export class LearnTopicSingleScreenHooksApi extends hookObject({
  ...step,
  learnTopicViewModelFilter: filter<any, [topic: any]>(),
  LearnTopicScreenHeader: component(),
  LearnTopicTitleComponent: component(),
  LearnTopicMaterialsSectionTitle: component<'global t'>(),
  afterContentRenderer: value<AfterContent>(() => undefined),
  LearnTopicActionComponent: component<'showComplete global colors t'>(),
  transformTopicActionButtons: filter<ReactNode>(),
  showMarkAsComplete: predicate<[topic: any]>(true),
}) {
  static readonly API_NAME = 'learnTopicSingleScreenApi';
}
