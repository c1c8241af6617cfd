/** Drags as a person does: holds a row until it is lifted, and lets a value go once its copy has arrived. */
import { setTimeout } from 'node:timers/promises';
import { errors, type Locator } from 'playwright-core';
import { eventually, until, type Phone } from './phone.ts';

type Pointer = Awaited<ReturnType<typeof pointerOf>>;

/** A mouse on the one phone, a finger on the other. */
export async function pointerOf({ page, phone }: Phone) {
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

export async function middleOf(part: Locator) {
  const { y, height } = (await part.boundingBox())!;
  return y + height / 2;
}

/** Holds a row until it is lifted. Rows are there a moment before they can be. */
export const lift = (pointer: Pointer, row: Locator, isLifted: () => Promise<boolean>) =>
  eventually(async () => {
    await pointer.hold(row);
    for (let looks = 0; looks < 15; looks++) {
      if (await isLifted()) return;
      await setTimeout(100);
    }
    await pointer.release();
    throw new errors.TimeoutError('The row is not lifted');
  });

/** A row of a quiz, whose title turns bold. */
export const liftAnswer = (pointer: Pointer, title: Locator) =>
  lift(pointer, title, async () => (await title.and(title.page().locator('[style*="font-weight: 600"]')).count()) > 0);

/** Drags a value of a quiz by its copy, which follows with a delay. */
export async function dragValue({ page }: Phone, pointer: Pointer, value: string, place: Locator) {
  await pointer.hold(page.getByText(value, { exact: true }));
  const y = await middleOf(place);
  await pointer.moveTo(y);
  await until(async () => Math.abs((await middleOf(page.getByTestId('floating-value'))) - y) < 4);
  await pointer.release();
  await place.getByText(value).waitFor();
}
