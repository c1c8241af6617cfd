/*
 * Checks how verdicts are laid over options for choice, sorting, matching and cloze answers. The
 * judged helper builds the input that the functions share, and marksOf shortens rows to readable
 * words.
 */
import type { AnswerResultRecord, QuizQuestion } from '@/api/records';
import type { ThemeColors } from '@/ui/theme';
import { questionToViewModel } from '../questions/viewModel';
import { choiceRows, clozeHtml, isRightAt, matrixRows, sortRows } from './marks';

/**
 * Out of order on purpose: an option's place in the array differs from its pos, so a mix-up of the
 * two changes the results.
 */
const options = [2, 0, 1].map((pos) => ({ title: `Option ${pos}`, value: `v${pos}`, pos }));
const colors = { successColor: 'green', warningColor: 'red', borderColor: 'grey' } as ThemeColors;

/**
 * Marks are on by default, and the question's fields can override the shared options.
 */
const judged = (answer: AnswerResultRecord, disabledAnswerMark = false, question: Partial<QuizQuestion> = {}) => ({
  object: questionToViewModel({ id: 1, options, options_1: options, ...question }),
  answer,
  disabledAnswerMark,
  colors,
});
/**
 * Wrong is tested first, so a row carrying both flags would read as wrong.
 */
const marksOf = (rows: { isRight?: boolean; isWrong?: boolean; selected?: boolean }[]) =>
  rows.map((row) => `${row.selected ? 'chosen ' : ''}${row.isWrong ? 'wrong' : row.isRight ? 'right' : '-'}`);

test.each([
  [false, { sentItems: ['v2'], possibleItems: [1, 0, 0] }, false, ['chosen wrong', 'right', '-']],
  [false, { sentItems: ['v0'], possibleItems: [1, 0, 0] }, false, ['-', 'chosen right', '-']],
  [false, { sentItems: ['v2'], possibleItems: [1, 0, 0] }, true, ['chosen -', '-', '-']],
  [
    true,
    { sentItems: [true, 'false', 'true'], possibleItems: [1, 1, 0] },
    false,
    ['chosen wrong', 'chosen right', 'right'],
  ],
  [true, {}, false, []],
])('shuffled choices are marked by their pos (%#)', (multiple, answer, isUnmarked, marks) => {
  // In the multiple case pos 2 was ticked but not expected, pos 0 was ticked and expected, and pos
  // 1 was expected but left out, which still shows it as right.
  expect(marksOf(choiceRows(judged(answer, isUnmarked), multiple))).toEqual(marks);
});

test('sorted and matched values keep the marks of their places when one is unknown, or get none', () => {
  // The value "gone" belongs to no option. Sorting drops it, yet v1 must still read flag 1 and not
  // flag 0.
  const answer = { sentItems: ['gone', 'v1', 'v0'], sentItemsCorrect: [false, true, false] };
  expect(sortRows(judged(answer))).toMatchObject([
    { value: 'v1', isRight: true },
    { value: 'v0', isWrong: true },
  ]);
  // Matching keeps a row per criterion, so the unknown value leaves an empty place instead of
  // shifting the others.
  expect(matrixRows(judged(answer)).map(({ placed }) => placed?.value)).toEqual([undefined, 'v1', 'v0']);
  expect(marksOf(matrixRows(judged(answer)))).toEqual(['wrong', 'right', 'wrong']);
  // Three matrix rows and two sorted rows make the five unmarked ones.
  expect(marksOf([...matrixRows(judged(answer, true)), ...sortRows(judged(answer, true))])).toEqual(Array(5).fill('-'));
  expect(isRightAt({ sentItemsCorrect: true }, 0)).toBe(true);
});

test('what was typed into a gap stays text in its own gap', () => {
  // The first entry looks like a gap and a replacement pattern, the second like a tag. The third
  // gap has no entry, so it shows the placeholder and counts as wrong.
  const answer = { sentItems: ['{___}$&', '<img>'], sentItemsCorrect: [true, false], possibleItems: ['', 'a<b', 'c'] };
  const question = { options: [{ title: '1 {___} 2 {___} 3 {___}.' }] };
  // Cuts each style attribute down to its colour, so the expected text doesn't depend on the other
  // styles.
  const brief = (html: string) => html.replace(/ style="[^"]*?color: (\w+)[^"]*"/g, ' $1');
  expect(brief(clozeHtml(judged(answer, false, question)))).toBe(
    '1 <span green>{___}$&amp;</span> 2 <span red>&lt;img&gt;</span> <span>(a&lt;b)</span> 3 <span red>_____</span> <span>(c)</span>.',
  );
  // With marks off, neither verdict colour may appear anywhere in the HTML.
  expect(clozeHtml(judged(answer, true, question))).not.toMatch(/green|red/);
});
