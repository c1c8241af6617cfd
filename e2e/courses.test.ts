/*
 * Follows a member through courses: taking a free one, buying one, finding one by category, and
 * finishing one to reach its certificate. Three of the tests enter through openCourse, which logs
 * in itself, so any change to the stored progress has to be made before it is called.
 */
import assert from 'node:assert/strict';
import { button, press, searchIn, see } from './find.ts';
import { logIn, onBothPhones, type Phone } from './phone.ts';

const openCourse = async (phone: Phone, title: string) => {
  const { page } = phone;
  await logIn(phone);
  await page.getByRole('tab', { name: 'Courses' }).click();
  // Searching first means that the course is found wherever it stands in the list.
  await searchIn(phone, 'Courses', title);
  await page.getByRole('link', { name: title }).click();
  await page.getByRole('heading', { name: title }).waitFor();
};

onBothPhones('A member looks through a free course, takes it and starts it', async (phone) => {
  await openCourse(phone, 'Compost without secrets');
  await see(phone, '3 Lessons');
  await press(phone, 'Expand All');
  await press(phone, 'The cold heap');
  // The lesson is pressed before the course is taken, so it must be refused; the message is closed
  // before going on.
  await see(phone, 'Please join this course first.');
  await press(phone, 'OK');
  await press(phone, 'Take this Course');
  await button(phone, 'Start Course').waitFor();
  // A lesson shows its progress only now that the course has been taken.
  await button(phone, 'Green and brown').getByRole('progressbar').waitFor();
  await press(phone, 'Start Course');
  await see(phone, 'Lesson 1 of 3');
});

onBothPhones('A member buys a course', async (phone) => {
  await openCourse(phone, 'Bees for the very curious');
  await press(phone, 'Buy Now');
  await press(phone, 'Purchase');
  // The dollar sign ends the pattern, so Buy Now does not match.
  await press(phone, 'Buy$');
  await press(phone, 'OK');
  await button(phone, 'Start Course').waitFor();
  // Progress is a list of finished steps for each member and course. An empty list means that the
  // course is taken with nothing done yet, whereas a missing one would be undefined and fail here.
  assert.deepEqual(phone.site.db.progress[1]?.[3004], []);
});

onBothPhones('A member finds a course by its category, and a certificate', async (phone) => {
  await logIn(phone);
  await phone.page.getByRole('tab', { name: 'More' }).click();
  await press(phone, 'Certificates');
  await see(phone, 'Herbs on the windowsill');
  await press(phone, 'Back');
  await press(phone, 'Course categories');
  await phone.page.getByText('See all').first().click();
  await phone.page.getByRole('heading', { name: 'Animals' }).last().waitFor();
  await phone.page.getByRole('link', { name: 'A pond in one weekend' }).last().click();
  await see(phone, 'Course Content');
});

onBothPhones('The last step leads to the completion page, and on to the certificate', async (phone) => {
  const { page, site } = phone;
  // Two steps count as done from the start, so marking one more complete finishes the course.
  site.db.progress[1]![3003] = [4013, 4015];
  await openCourse(phone, 'Saving your own seeds');
  await press(phone, 'Continue');
  await press(phone, 'Mark Complete');
  await button(phone, 'Mark Incomplete').waitFor();
  await press(phone, 'Back');
  await see(phone, 'Well done');
  await press(phone, 'Back');
  // The wait for the new page is set up before the press, as a page that opens at once would
  // otherwise be missed.
  await Promise.all([page.context().waitForEvent('page'), press(phone, 'Download Certificate')]);
});
