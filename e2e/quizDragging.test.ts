/*
 * Cuts a quiz down to two cards, a matrix and a list of twelve months, and answers both by
 * dragging. The matrix shows what happens to a value whose cell is taken by another, and the
 * months show that a held row scrolls the card at its edge. At the end the score and the answer
 * that was sent must agree with where the rows were dropped.
 */
import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';
import { valueOf } from '../site/routes/quizQuestions.ts';
import { dragValue, liftAnswer, middleOf, pointerOf } from './dragging.ts';
import { exactButton, see } from './find.ts';
import { openQuiz } from './openQuiz.ts';
import { eventually, logIn, onBothPhones } from './phone.ts';

const months = 'January February March April May June July August September October November December'.split(' ');

onBothPhones('Rows and values are dragged, and the card scrolls at its edge', async (phone) => {
  const { page, site } = phone;
  const quiz = site.db.quizzes.find(({ id }) => id === 6005)!;
  // Changed before the login, so that the app only gets to see these two cards.
  quiz.questions = [
    quiz.questions.find(({ type }) => type === 'matrix_sort_answer')!,
    { id: 20, type: 'sort_answer', title: 'Sort the months.', options: months, why: '' },
  ];
  quiz.settings = { _showReviewQuestion: false };
  await logIn(phone);
  await openQuiz(phone, 'What you know by now', 'A bit of everything');
  await exactButton(phone, 'Start Quiz').click();
  await page.getByText('Carrot', { exact: true }).waitFor();

  const pointer = await pointerOf(phone);
  const tray = page.getByTestId('matrix-tray');
  const cell = (name: string) => page.getByTestId(/matrix-cell/).filter({ hasText: name });
  const drag = (value: string, place: Locator) => dragValue(phone, pointer, value, place);
  await drag('Leaf', cell('Carrot'));
  await drag('Root', cell('Spinach'));
  // Carrot holds Leaf and Spinach holds Root at this point. Dropping Root on Carrot must make the
  // two change places, which the next line waits for.
  await drag('Root', cell('Carrot'));
  await cell('Spinach').getByText('Leaf').waitFor();
  // A placed value can also go back to the tray and be dragged from there again.
  await drag('Leaf', tray);
  await drag('Leaf', cell('Spinach'));
  await drag('Bud', cell('Broccoli'));
  await exactButton(phone, 'Next').click();

  const january = page.getByText('January', { exact: true });
  await liftAnswer(pointer, january);
  const edge = await middleOf(exactButton(phone, 'Complete'));
  let wiggle = 2;
  // Empty at first, so the first round fails its comparison, and at least two rounds with equal
  // positions are needed.
  let others: number[] = [];
  await eventually(async () => {
    // Goes to 2 above the edge, then 2 below it, and so on, so each round really moves the pointer
    // while it stays at the edge.
    await pointer.moveTo(edge + (wiggle = -wiggle));
    const before = others;
    others = await Promise.all(months.slice(1).map((name) => middleOf(page.getByText(name, { exact: true }))));
    // Rows that still move hide the gap that the held one would drop into.
    assert.deepEqual(others, before);
    // December, the last of the other rows, must have come up well above the edge and above the
    // held row: the card is scrolled to its end.
    assert.ok(others.at(-1)! < Math.min(edge - 100, await middleOf(january)));
    // While there is still a gap between the other rows, the held one would drop into it.
    const steps = others.slice(1).map((middle, at) => middle - others[at]!);
    // With rows 60 apart, a gap makes one step of 120, which is not below 90; without it all steps
    // are near 60 and pass.
    assert.ok(Math.max(...steps) < 1.5 * Math.min(...steps));
  });
  await pointer.release();
  await eventually(async () => {
    await exactButton(phone, 'Complete')
      .click({ timeout: 500 })
      .catch(() => {});
    assert.ok(site.sent('POST tessarine-app/learndash/v1/quiz/:id/save').length);
  });
  // January at the end is wrong, so only the matrix counts.
  await see(phone, /1 of 2 questions/i);
  const { answer } = site.sent('POST tessarine-app/learndash/v1/quiz/:id/save')[0]!.body;
  // The last value sent for the months must be that of option 0, January.
  assert.equal(answer[2].at(-1), valueOf(quiz.questions[1]!, 0));
});
