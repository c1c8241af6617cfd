/*
 * Shows a cloze text with its gaps filled in. clozeHtml does the filling, colouring and escaping,
 * and the finished HTML goes to FilledText or to the external component that replaces it.
 */
import type { ViewStyle } from 'react-native';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { clozeHtml } from './marks';
import { ReviewHtml } from './ReviewHtml';
import type { ReviewProps } from './types';

/**
 * Underlines the spans that clozeHtml puts around sent and expected answers, so a gap stands out
 * even when marks are off.
 */
const tagsStyles = { p: { marginTop: 0, marginBottom: 10 }, span: { textDecorationLine: 'underline' } };

/** With it a gap would stand on a line of its own in a browser. */
const ignoredStyles: ['display'] = ['display'];

interface BoxProps extends Pick<ReviewProps, 'global'> {
  styles: { container: ViewStyle };
  /**
   * Complete HTML in which the answers are already escaped; escaping it again would show the tags
   * as text.
   */
  questionText: string;
}

const FilledText = ({ global, styles, questionText }: BoxProps) => (
  <ReviewHtml
    html={questionText}
    ignoredStyles={ignoredStyles}
    baseStyle={global.text}
    tagsStyles={tagsStyles}
    containerStyle={styles.container}
  />
);

export const ClozeAnswerReview = (props: ReviewProps) => (
  <HookComponent
    Default={FilledText}
    Custom={getExternalCodeSetup().quizReviewApi.QuestionClosedComponent}
    global={props.global}
    styles={{ container: { padding: 15, borderRadius: 10, backgroundColor: props.colors.bodyFrontBg } }}
    questionText={clozeHtml(props)}
    tagsStyles={tagsStyles}
  />
);
