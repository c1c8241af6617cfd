/** Lays the site's verdict on an answer over the question's options. */
import type { AnswerResultRecord } from '@/api/records';
import { escapeHtml } from '@/lib/escape';
import { clozePieces, entryAt } from '../answers/forms';
import type { ReviewProps } from './types';

type Judged = Pick<ReviewProps, 'object' | 'answer' | 'disabledAnswerMark'>;

export const textAt = (list: unknown, place: number) => {
  const entry = entryAt(list, place);
  return typeof entry === 'string' || typeof entry === 'number' ? String(entry) : '';
};

/** A free answer may have one flag in place of the list. */
export const isRightAt = ({ sentItemsCorrect }: AnswerResultRecord, place: number) =>
  sentItemsCorrect === true || Boolean(entryAt(sentItemsCorrect, place));

function markAt({ answer, disabledAnswerMark }: Judged, place: number) {
  const isRight = isRightAt(answer, place);
  return { isRight: !disabledAnswerMark && isRight, isWrong: !disabledAnswerMark && !isRight };
}

/** None where the site's lists are missing. */
export const choiceRows = ({ object, answer, disabledAnswerMark }: Judged, multiple: boolean) =>
  (answer.sentItems && answer.possibleItems ? object.options : []).map(({ title, value, pos }) => {
    const expected = entryAt(answer.possibleItems, pos);
    const selected = multiple
      ? String(entryAt(answer.sentItems, pos)) === 'true'
      : textAt(answer.sentItems, 0) === String(value);
    const isRight = multiple ? Boolean(expected) : expected === 1;
    const isWrong = selected && (multiple ? !isRight : expected === 0);
    return { title, value, selected, ...(!disabledAnswerMark && { isRight, isWrong }) };
  });

/** In the order in which they were sent. */
export const sortRows = (judged: Judged) =>
  Object.entries(judged.answer.sentItems ?? {}).flatMap(([place, sent]) => {
    const option = judged.object.options.find(({ value }) => String(value) === String(sent));
    return option ? [{ ...option, ...markAt(judged, Number(place)) }] : [];
  });

export const matrixRows = (judged: Judged) =>
  judged.object.options.map((criterion, place) => ({
    criterion,
    placed: judged.object.matrixValues.find(({ value }) => String(value) === textAt(judged.answer.sentItems, place)),
    ...markAt(judged, place),
  }));

const gapStyle = (color: string) =>
  `font-weight: 500; color: ${color}; box-sizing: border-box; white-space: nowrap; overflow: hidden; text-overflow: ellipsis; vertical-align: middle; display: flex;`;

/** The text with what was sent in each gap, and after a wrong one what was expected. Both are texts, never HTML. */
export function clozeHtml({ object, answer, disabledAnswerMark, colors }: Judged & Pick<ReviewProps, 'colors'>) {
  const fill = (gap: number) => {
    const isRight = isRightAt(answer, gap);
    const color = disabledAnswerMark ? colors.borderColor : isRight ? colors.successColor : colors.warningColor;
    const sent = `<span style="${gapStyle(color)}">${escapeHtml(textAt(answer.sentItems, gap) || '_____')}</span>`;
    const expected = textAt(answer.possibleItems, gap);
    return isRight || !expected ? sent : `${sent} <span>(${escapeHtml(expected)})</span>`;
  };
  return clozePieces(object)
    .map((piece, at) => (at === 0 ? piece : fill(at - 1) + piece))
    .join('');
}
