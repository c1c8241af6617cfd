/*
 * Takes a learner through a whole course: buying and downloading it, completing one lesson without
 * a network and the other with it, passing the quiz and fetching the certificate. The point
 * between the two lessons matters most, for there the progress exists on the phone but not yet on
 * the site. The helpers buy and completeLesson each wait for the button that proves their step has
 * worked.
 */
import assert from 'node:assert/strict';
import { button, exactButton, goBack, openFromMore, openTab, press, see } from '../find.ts';
import { control, openLibrary, row } from '../library.ts';
import { logIn, onBothPhones, setFlightMode, type Phone } from '../phone.ts';

const BEES = 'Bees for the very curious';

async function buy(phone: Phone) {
  await openTab(phone, 'Courses');
  await row(phone).waitFor();
  await phone.page.getByPlaceholder('Search').last().fill(BEES);
  await row(phone, BEES).click();
  // The names are patterns, and the `$` keeps "Buy$" from fitting "Buy Now".
  for (const name of ['Buy Now', 'Purchase', 'Buy$', 'OK']) await press(phone, name);
  await button(phone, 'Start Course').waitFor();
  await goBack(phone);
}

async function completeLesson(phone: Phone, opener: string, number: number) {
  await press(phone, opener);
  await see(phone, `Lesson ${number} of 2`);
  await press(phone, 'Mark Complete');
  await button(phone, 'Mark Incomplete').waitFor();
}

onBothPhones(
  'A learner buys a course, studies it without a network, and earns its certificate',
  async (phone) => {
    const { page, site } = phone;
    // Set before the login, so that the app loads the course with its quiz and certificate.
    Object.assign(
      site.db.courses.find(({ title }) => title === BEES)!,
      { quiz: 6002, hasCertificate: true },
    );
    site.db.courses.find(({ id }) => id === 3002)!.quiz = undefined;
    await logIn(phone);
    await buy(phone);
    await openLibrary(phone);
    await control(phone, 'Download course', BEES).click();
    await control(phone, 'Downloaded', BEES).waitFor();

    await setFlightMode(page, true);
    await row(phone, BEES).click();
    await completeLesson(phone, 'Start Course', 1);

    // Loading the app anew without a network leaves it only what the phone has stored, so the
    // completed lesson has to come from there.
    await page.goto(new URL('/', page.url()).href);
    await openLibrary(phone);
    await press(phone, 'Downloaded Courses');
    await row(phone, BEES).click();
    // One of two lessons is 50%; with the quiz as a third step it is 33%.
    await see(phone, /^(33|50)%/);
    // The site knows nothing of the lesson yet.
    assert.deepEqual(site.db.progress[1]?.[3004], []);

    await setFlightMode(page, false);
    await completeLesson(phone, 'Continue', 2);
    await press(phone, 'Next');
    await press(phone, 'Start Quiz');
    const answers = [['Air'], ['Leaves', 'Cardboard', 'Straw'], ['Like a wrung-out sponge']];
    for (const [at, options] of answers.entries()) {
      await see(phone, `Question ${at + 1} of 3`);
      for (const option of options) await page.getByText(option, { exact: true }).last().click();
      // The first two questions, at 0 and 1, lead on with "Next", and the last with "Summary".
      await exactButton(phone, at < 2 ? 'Next' : 'Summary').click();
    }
    await press(phone, 'Finish quiz');
    await see(phone, /3 of 3 questions/i);
    await goBack(phone);

    await see(phone, /^100%/);
    // The response and the new page are awaited before the press, or they could come and go
    // unnoticed.
    const [certificate] = await Promise.all([
      page.waitForResponse(/\/certificates\/3004/),
      page.context().waitForEvent('page'),
      press(phone, 'Download Certificate'),
    ]);
    assert.equal(certificate.status(), 200);
    await goBack(phone);
    await goBack(phone);
    await goBack(phone);
    await openFromMore(phone, 'Certificates');
    await see(phone, BEES);
  },
  { minutes: 8 },
);
