/*
 * Builds the styles of course and quiz screens from the ink of the theme. Both functions first
 * make a few shared fragments, then hand out named entries through StyleSheet.create, some of
 * which are the same fragment under several names. Changing a fragment therefore changes each
 * screen that uses one of those names. In an entry, what is written after a spread replaces what
 * the spread brought.
 */
import { StyleSheet } from 'react-native';
import { GUTTER } from '../constants';
import { acrossBottom, centred, inRow, overAll, type Ink } from './ink';

/**
 * Used as a minimum and not as a fixed height, so that a large label can make its button grow. The
 * quiz text field shares it and so matches the buttons.
 */
const BUTTON_HEIGHT = 46;

/** Courses with their lessons, topics and assignments. */
export const courses = ({ colors, text, lineHeight, hairline, borderAbove, borderBelow }: Ink) => {
  // Start and End set two of the corners back to 0, so that pieces stacked on each other look like
  // one box. The entries with hidden overflow also cut their children off at the rounded corners.
  const box = { borderRadius: 12, backgroundColor: colors.bodyFrontBg };
  // The radius of 13 is half the minimum height of 26, which makes the ends half circles. If one
  // changes, the other has to follow.
  const tag = {
    ...inRow,
    minHeight: 26,
    borderRadius: 13,
    paddingHorizontal: 12,
    marginRight: 8,
    backgroundColor: colors.secondaryButtonBg,
  } as const;
  // Goes with the ground of the tag: both come from the secondary button colours, so they change
  // together.
  const tagText = text(13, colors.secondaryButtonColor, 'medium');
  // inRow centres across the row only, so justifyContent is needed to bring icon and label to the
  // middle. The button sets no width of its own; the two entries ending in W hold the flex that
  // fills the row.
  const complete = {
    ...inRow,
    justifyContent: 'center',
    minHeight: BUTTON_HEIGHT,
    paddingVertical: 8,
    borderRadius: 12,
    backgroundColor: colors.primaryButtonBg,
  } as const;
  // Has no position and so takes up room below the content, unlike the footer of the quizzes,
  // which lies over it. The spread at the end adds border keys only and replaces nothing.
  const footer = { padding: GUTTER, backgroundColor: colors.bodyFrontBg, ...borderAbove };
  const icon = { width: 20, height: 20, marginRight: 8 };
  // The same gutter as the footer, so that the text of a block and the buttons below it start on
  // one line.
  const block = { paddingHorizontal: GUTTER, paddingVertical: 12 };
  const title = text(17, colors.textColor, 'semiBold');
  // Shared by dates, item details and topic counts; a change for one of them needs an entry of its
  // own.
  const meta = text(13, colors.descLightTextColor);

  // Line heights made by lineHeight follow the body text scale: courseRoundP gets 1.4 × 15 = 21 at
  // a scale of 100, and at 110 it is 1.4 × 16.5 = 23.1, rounded up to 24. The line below a
  // section's row belongs to sectionItemInner, which sits within the padding of sectionItem, so it
  // starts at the gutter and not at the edge of the screen. Entries without any style still keep
  // their names in GlobalStyles.
  return StyleSheet.create({
    courseHeaderTitle: text(24, colors.headingsColor, 'bold'),
    courseHeaderSubTitle: text(14, colors.descLightTextColor),
    courseExcerpt: { ...text(17), lineHeight: 25 },
    courseDescriptionTitle: text(17, colors.headingsColor, 'semiBold'),
    courseDate: meta,
    courseIncludesTitle: text(20, colors.headingsColor, 'bold'),
    courseRoundBox: { ...box, overflow: 'hidden' },
    courseRoundBoxStart: { ...box, borderBottomLeftRadius: 0, borderBottomRightRadius: 0 },
    courseRoundBoxEnd: { ...box, borderTopLeftRadius: 0, borderTopRightRadius: 0 },
    courseRoundBoxTitleAbove: { ...text(20, colors.headingsColor, 'bold'), marginBottom: 12 },
    courseRoundBoxTitle: title,
    courseRoundBoxSectionTitle: {
      ...text(13, colors.descLightTextColor, 'semiBold'),
      marginTop: 20,
      marginBottom: 8,
    },
    courseRoundP: { ...text(15, colors.descTextColor), lineHeight: lineHeight(1.4, 15) },
    courseContentBoxItem: { ...inRow, minHeight: 52, paddingHorizontal: 16 },
    courseRoundBoxItem: { ...inRow, minHeight: 52, paddingVertical: 12, paddingHorizontal: 16 },
    courseRoundBoxItemText: { ...text(16), flex: 1 },
    courseRoundBoxItemCount: text(15, colors.descLightTextColor),
    courseRoundBoxSeparator: { height: hairline, marginLeft: 16, backgroundColor: colors.borderColor },
    courseStatusTagText: text(11, colors.whiteColor, 'semiBold'),
    courseItem: { ...box, overflow: 'hidden' },
    courseItemContent: { flex: 1, marginRight: 5 },
    courseItemWrap: { paddingHorizontal: GUTTER, paddingVertical: 8 },
    courseIapErrorText: { ...text(14, colors.warningColor), textAlign: 'center' },
    courseFooterPriceText: text(20, colors.headingsColor, 'bold'),
    courseOverlay: { ...overAll, backgroundColor: colors.overlayColor, opacity: 0.5 },
    lessonTitle: text(24, colors.headingsColor, 'bold'),
    completeButton: complete,
    completeLessonButtonW: { flex: 1 },
    completeTopicButtonW: { flex: 1 },
    completeLessonButton: complete,
    completeTopicButton: complete,
    categoryTag: tag,
    categoryTagInner: tagText,
    courseCategoryTag: tag,
    courseCategoryTagInner: tagText,
    section: { marginBottom: 20 },
    sectionTitleWrap: { ...inRow, paddingVertical: 10, paddingHorizontal: GUTTER, backgroundColor: colors.bodyBg },
    sectionTitle: text(13, colors.descLightTextColor, 'semiBold'),
    sectionItem: { paddingHorizontal: GUTTER, backgroundColor: colors.bodyFrontBg },
    sectionItemInner: { ...inRow, minHeight: 52, paddingVertical: 12, ...borderBelow },
    sectionText: { ...text(16), flex: 1 },
    sectionItemDetails: meta,
    lessonTopicCount: meta,
    h5pTitle: { ...text(17, colors.secondaryButtonColor, 'semiBold'), textAlign: 'center' },
    progressText: { ...text(17, colors.whiteColor, 'heavy'), lineHeight: lineHeight(1.42, 12) },
    progressLargeText: text(34, colors.headingsColor, 'bold'),
    lessonActionButtonContainer: footer,
    lessonActionCompleteIcon: icon,
    lessonButtonLoadingIcon: {},
    learnTopicActionButtonContainer: footer,
    learnTopicActionCompleteIcon: icon,
    learnTopicButtonLoadingContainer: {},
    lessonSingleScreenBlockContainer: block,
    learnTopicSingleScreenBlockContainer: block,
    assignmentHeading: text(20, colors.headingsColor, 'bold'),
    assignmentDesc: text(14, colors.descTextColor),
    assignmentTitle: text(16, colors.textColor, 'medium'),
    boxTitle: title,
    boxDesc: text(14, colors.descTextColor),
  });
};

/**
 * Styles for taking a quiz and for its results. Actions come in two pairs of colours, primary for
 * start and submit and secondary for the result button; label and ground have to be taken from the
 * same pair to stay readable.
 */
export const quizzes = ({ colors, text, lineHeight, borderAround, borderBelow }: Ink) => {
  // Corners and minimum height are repeated in quizResultButton, which differs in its ground. A
  // new shape has to be given to both.
  const button = {
    ...centred,
    minHeight: BUTTON_HEIGHT,
    borderRadius: 12,
    backgroundColor: colors.primaryButtonBg,
  } as const;
  // Pinned to the bottom of its parent and out of the flow, so it takes no room there: content
  // that scrolls beneath it needs space of its own at the end. The opaque ground keeps that
  // content from showing through.
  const footer = { ...acrossBottom, padding: GUTTER, backgroundColor: colors.bodyFrontBg };
  // Start and submit share this label as they share the button.
  const label = text(16, colors.primaryButtonColor, 'semiBold');
  // Header and body cells take the same padding, which keeps the columns in line; the border is
  // added to the header cells only.
  const cell = { paddingVertical: 12, paddingHorizontal: 8 };

  // The timer asks for digits of equal width, since otherwise the text would shift whenever a
  // digit changes. Line heights are rounded up: a question of 16 points gets 1.4 × 16 = 22.4, so
  // 23 at a scale of 100.
  return StyleSheet.create({
    quizTextInput: { ...text(16), minHeight: BUTTON_HEIGHT, paddingHorizontal: 14 },
    quizQuestionText: { ...text(16, colors.textColor, 'medium'), lineHeight: lineHeight(1.4, 16) },
    quizInput: { borderRadius: 12, backgroundColor: colors.bodyFrontBg, ...borderAround },
    quizResultButton: {
      ...centred,
      minHeight: BUTTON_HEIGHT,
      borderRadius: 12,
      backgroundColor: colors.secondaryButtonBg,
    },
    quizResultButtonLabel: text(16, colors.secondaryButtonColor, 'semiBold'),
    quizCheckTitle: text(20, colors.headingsColor, 'bold'),
    quizQuestionStatus: text(13, colors.descLightTextColor, 'medium'),
    quizCheckMessage: { ...text(16, colors.descTextColor), lineHeight: lineHeight(1.4, 16) },
    quizResultsTitle: { ...text(24, colors.headingsColor, 'bold'), textAlign: 'center' },
    quizDetailsButton: { ...inRow, minHeight: 52, paddingHorizontal: 16, backgroundColor: colors.bodyFrontBg },
    quizStartButtonLabel: label,
    quizSubmitButtonLabel: label,
    quizTakeAgainButtonLabel: {},
    quizReviewButtonLabel: {},
    timer: { ...text(15, colors.headerColor, 'semiBold'), fontVariant: ['tabular-nums'] },
    pointTitle: text(15, colors.descTextColor),
    resultTitle: { ...text(28, colors.headingsColor, 'bold'), textAlign: 'center' },
    resultsSubTitle: { ...text(16, colors.descTextColor), textAlign: 'center' },
    tableHeaderCell: { ...text(13, colors.descLightTextColor, 'semiBold'), ...cell, ...borderBelow },
    tableCell: { ...text(15), ...cell },
    quizResultButtonContainer: { padding: GUTTER },
    quizStartButtonContainer: footer,
    quizStartButton: button,
    quizStartButtonLoading: {},
    quizSubmitButton: button,
    quizSubmitButtonContainer: footer,
    quizSubmitButtonLoading: {},
    quizSingleScreenBlockContainer: { paddingHorizontal: GUTTER, paddingVertical: 12 },
  });
};
