/*
 * Shows the order that was sent, with marks from sortRows, in the sortable list with dragging and
 * scrolling turned off, so the surrounding screen does the scrolling.
 */
import { SortableHtmlList } from '@/content/html/SortableHtmlList';
import { sortRows } from './marks';
import type { ReviewProps } from './types';

export const SortAnswerReview = (props: ReviewProps) => (
  <SortableHtmlList
    disableSort
    scrollEnabled={false}
    data={sortRows(props)}
    rightColor={props.colors.successColor}
    wrongColor={props.colors.warningColor}
    itemStyle={props.slideHorizontalPadding}
    navigation={props.navigation}
    hookApi="quizReviewApi"
  />
);
