/*
 * Describes what custom code can replace in a quiz: the screen around it, its questions, the
 * controls for answering, the review of the answers and the result. The classes follow that path,
 * and each takes its fields from one description object passed to `hookObject`. Fields needed both
 * while answering and in the review are written once in `answer` and spread into the two classes.
 * Input names are types alone, so they have to be kept in step with what the screens really pass.
 */
import { callback, component, filter, hookObject, value, via } from '../hookObject';
import type { MaterialsInputs, StepLinks, WebViewInputs } from './courses';

/**
 * The mode for closed questions starts as 'webview'. The filter works on one string and is typed
 * to receive the body and the css beside it, in that order.
 */
export class QuizApi extends hookObject({
  questionClosedRenderMode: value('webview'),
  wrapQuestionHtmlFilter: filter<string, [body: string, css: string]>(),
  QuizScreenHeader: component(),
  QuizTitleComponent: component(),
  WebViewContentComponent: component<WebViewInputs>(),
  OfflineComponent: component<'global t wrapperCompsStyle renderNav'>(),
  MaterialsComponent: component<MaterialsInputs>(),
  QuizStartButton: component<'showStart global styles'>(),
  QuizTimer: component<'showTimer item global'>(),
  QuestionOverviewButtons: component<'style global t labels onReviewPress'>(),
  PrevNextComponent: component<StepLinks>(),
}) {
  /**
   * Belongs to the class, so it can be read without creating an object.
   */
  static readonly API_NAME = 'quizApi';
}

/**
 * The starting `imageSize` ignores its first argument and returns the second unchanged: (true,
 * 320) gives 320. A replacement has to keep the order of the two arguments.
 */
export class QuestionApiHooks extends hookObject({
  imageSize: via(
    'setImageSizeForMaxWidth',
    value((_isInPopup: boolean, maxWidth: number) => maxWidth),
  ),
  HTMLQuestionTitle: component<'tagsStyles baseFontStyle html imageMaxWidth onLinkPress'>(),
  QuestionHintComponent: component<'showFooter global question htmlStylesCss htmlAdjustedCss typography t'>(),
  QuestionSubmitButton: component<'styles'>(),
  QuestionNumberComponent: component<'item onPress title'>(),
  QuestionNumberIndicators: component<'styles colors t'>(),
}) {
  /**
   * Written out as text because a class name may be shortened when the app is bundled, while a
   * string stays as it is.
   */
  static readonly API_NAME = 'questionApiHooks';
}

/** Parts of a question that show both while it is answered and in the review of the answers. */
const answer = {
  RadioIcon: component<'multiselect selected color checkedIcon uncheckedIcon styles'>(),
  RadioDescription: component<'index color styles'>(),
  QuestionEssayComponent: component<'styles global'>(),
  QuestionSortItemComponent: component<'colors navigation Component styles'>(),
  QuestionAssessmentHTML: component<'item index styles global'>(),
};

/**
 * The spread passes on the same description objects that QuizReviewApi gets, not copies, so a
 * change in `answer` reaches both classes. A field added below under a name from `answer` would
 * replace it here alone. The callbacks for sorting receive the data and its order, and those for
 * the matrix the item and its index. A sort in progress has no index among its inputs, unlike its
 * start and end.
 */
export class QuizAnswersApi extends hookObject({
  ...answer,
  RadioContainer: component<'styles children'>(),
  radioOnPressCallback: callback<'setRadioState multiselect radios selected index'>(),
  FreeAnswerComponent: component<'Wrapper wrapperOnPress styles'>(),
  QuestionClosedComponent: component<'contentId source isWebView inputChange typography'>(),
  sortItemOnDragStartCallback: callback<'dragStart data order index'>(),
  sortItemOnDraggingCallback: callback<'dragging data order'>(),
  sortItemOnDragEndCallback: callback<'dragEnd data order index'>(),
  matrixItemOnDragStartCallback: callback<'dragStart index item'>(),
  matrixItemOnDraggingCallback: callback<'dragging index item'>(),
  matrixItemOnDragEndCallback: callback<'dragEnd index item'>(),
}) {
  static readonly API_NAME = 'quizAnswersApi';
}

/**
 * FreeAnswerComponent and QuestionClosedComponent are also in QuizAnswersApi but receive other
 * inputs there: a free answer gets `answer` and `correct` here, but `Wrapper` and `wrapperOnPress`
 * while it is being written. They therefore can't move into `answer`, and a component made for one
 * class may lack its inputs in the other.
 */
export class QuizReviewApi extends hookObject({
  ...answer,
  HTMLQuestionTitle: component<'tagsStyles baseFontStyle html imageMaxWidth onLinkPress'>(),
  QuestionCountComponent: component<'hideTitle styles t labels total questionNumber'>(),
  FreeAnswerComponent: component<'answer correct styles'>(),
  QuestionClosedComponent: component<'global styles'>(),
  AnswerResultMessage: component<'hideSummaryMessage global colors answer'>(),
  AnswerResultModalMessage: component<'global colors styles'>(),
}) {
  static readonly API_NAME = 'quizReviewApi';
}

/**
 * The buttons to restart, to view details and to complete receive their press handler as an input,
 * so a replacement that doesn't call it does nothing when pressed. CircleProgressResult gets
 * `children` and has to draw them, or what belongs inside the circle is lost.
 */
export class QuizResultApi extends hookObject({
  CircleProgressResult: component<'t unfilledColor size width progress progressColor children'>(),
  ArcContent: component<'t config result quizVM size progress arcColor'>(),
  ResultCorrectCount: component<'t quizVM global labels correctAnswers result'>(),
  AverageResult: component<'t quizVM global colors styles progressColor result'>(),
  ResultQuizTime: component<'t quizVM global colors result'>(),
  RestartQuizButton: component<'t quizVM styles global colors onAgainClick'>(),
  ViewDetailsQuizButton: component<'t global colors styles onDetailsClick'>(),
  ViewCertificateButton: component<'t result styles downloading token'>(),
  QuizCompleteButton: component<'t showContinue global colors onCompleteButtonClick'>(),
}) {}

/**
 * Apart from ResultMessage, which receives `onLinkPress`, the fields here name no inputs, so typed
 * custom code can't count on one.
 */
export class QuizDetailApi extends hookObject({
  ResultIconComponent: component(),
  ResultMessage: component<'onLinkPress'>(),
  ResultPointsComponent: component(),
  DetailCategoryTitle: component(),
  CategoryScoreComponent: component(),
  RecapMessage: component(),
  ReviewQuizButton: component(),
}) {}
