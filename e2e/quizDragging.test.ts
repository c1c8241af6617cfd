import assert from 'node:assert/strict';
import type { Locator } from 'playwright-core';
import { valueOf } from '../site/routes/quizQuestions.ts';
import { exactButton, see } from './find.ts';
import { openQuiz } from './openQuiz.ts';
import { eventually, logIn, onBothPhones, type Phone } from './phone.ts';

const months = 'January February March April May June July August September October November December'.split(' ');

/** A mouse on the one phone, a finger on the other. */
async function pointerOf({ page, phone }: Phone) {
  const session = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    session.send('Input.dispatchTouchEvent', { type, touchPoints });
  const isMouse = phone === 'ios';
  let at = { x: 0, y: 0 };
  return {
    async hold(part: Locator) {
      await part.hover();
      const { x, y, width, height } = (await part.boundingBox())!;
      at = { x: x + width / 2, y: y + height / 2 };
      await (isMouse ? page.mouse.down() : touch('touchStart', at));
    },
    async moveTo(y: number) {
      const step = (y - at.y) / 8;
      for (let count = 0; count < 8; count++) {
        at.y += step;
        await (isMouse ? page.mouse.move(at.x, at.y) : touch('touchMove', at));
      }
    },
    release: () => (isMouse ? page.mouse.up() : touch('touchEnd')),
  };
}

async function middleOf(part: Locator) {
  const { y, height } = (await part.boundingBox())!;
  return y + height / 2;
}

onBothPhones('Rows and values are dragged, and the card scrolls at its edge', async (phone) => {
  const { page, site } = phone;
  const quiz = site.db.quizzes.find(({ id }) => id === 6005)!;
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
  const copy = page.getByTestId('floating-value');
  async function drag(value: string, place: Locator) {
    await pointer.hold(page.getByText(value, { exact: true }));
    const y = await middleOf(place);
    await pointer.moveTo(y);
    await eventually(async () => assert.ok(Math.abs((await middleOf(copy)) - y) < 4));
    await pointer.release();
    await place.getByText(value).waitFor();
  }
  await drag('Leaf', cell('Carrot'));
  await drag('Root', cell('Spinach'));
  await drag('Root', cell('Carrot'));
  await cell('Spinach').getByText('Leaf').waitFor();
  await drag('Leaf', tray);
  await drag('Leaf', cell('Spinach'));
  await drag('Bud', cell('Broccoli'));
  await exactButton(phone, 'Next').click();

  const january = page.getByText('January', { exact: true });
  // The rows show a moment before they can be lifted, which makes their titles bold.
  await eventually(async () => {
    await pointer.hold(january);
    await january
      .and(page.locator('[style*="font-weight: 600"]'))
      .waitFor({ timeout: 1500 })
      .catch(async (error) => {
        await pointer.release();
        throw error;
      });
  });
  const edge = await middleOf(exactButton(phone, 'Complete'));
  let wiggle = 2;
  await eventually(async () => {
    await pointer.moveTo(edge + (wiggle = -wiggle));
    const [october, november, december] = await Promise.all(
      ['October', 'November', 'December'].map((name) => middleOf(page.getByText(name, { exact: true }))),
    );
    assert.ok(december! < Math.min(edge - 100, await middleOf(january)));
    // While there is still a gap above the last row, the held one would drop into it.
    assert.ok(december! - november! < 1.5 * (november! - october!));
  });
  await pointer.release();
  await eventually(async () => {
    await exactButton(phone, 'Complete')
      .click({ timeout: 500 })
      .catch(() => {});
    assert.ok(site.sent('POST tessarine-app/learndash/v1/quiz/:id/save').length);
  });
  await see(phone, /1 of 2 questions/i);
  const { answer } = site.sent('POST tessarine-app/learndash/v1/quiz/:id/save')[0]!.body;
  assert.equal(answer[2].at(-1), valueOf(quiz.questions[1]!, 0));
});
