/*
 * Follows learners through the steps of a course: completing topics and lessons, watching videos,
 * reading a material, answering comments and handing in an assignment. Each test enters through
 * openLesson, which logs in and searches for the course, and then works on the screen as a member
 * would. Where the screen alone can't prove the result, the site's own data is checked. Replies
 * are held back where a passing state, such as a progress bar, has to be seen.
 */
import assert from 'node:assert/strict';
import { button, press, pressUntil, searchIn, see } from './find.ts';
import { chooseFiles, eventually, logIn, onBothPhones, until, type Phone } from './phone.ts';

/**
 * Screens that lie below stay in the page with their headings, so the last one is taken as the one
 * on top.
 */
const title = ({ page }: Phone, name: string) => page.getByRole('heading', { name }).last().waitFor();

async function openLesson(phone: Phone, course: string, lesson: string) {
  const { page } = phone;
  await logIn(phone);
  await page.getByRole('tab', { name: 'Courses' }).click();
  await searchIn(phone, 'Courses', course);
  await page.getByRole('link', { name: course }).click();
  await press(phone, lesson);
  // Both numbers are a single digit here, so this fits courses of up to nine lessons.
  await see(phone, /^Lesson \d of \d$/);
}

/** The course's own screen, which lies below, may have frames too. */
async function playVideo({ page }: Phone) {
  const player = page.locator('iframe[srcdoc*="vOverlay"]').last().contentFrame();
  await until(async () => {
    const plays = await player.locator('video').evaluate((video: HTMLVideoElement) => {
      // At six times the speed, a minute of video takes ten seconds.
      video.playbackRate = 6;
      // A short video may be over before the next look, so one that has ended counts as played.
      return !video.paused || video.ended;
    });
    // The frame takes the script for a touch, which lets a video start by itself. A press would then stop it.
    if (!plays) await player.locator('#vOverlay').click();
    return plays;
  });
}

onBothPhones('A learner completes a topic, is led back to its lesson, and walks on', async (phone) => {
  const { page, site } = phone;
  // Changed before the reload, so that the app starts with it. A completed step then can't be
  // taken back, and its button reads "Completed" rather than "Mark Incomplete".
  site.db.settings.learndash.is_course_mark_incomplete_enabled = false;
  await page.reload();
  await openLesson(phone, 'Your first vegetable bed', 'The first sowing');
  await page.locator('iframe').last().contentFrame().getByText('Radish, lettuce and peas').waitFor();
  await press(phone, 'Mark Complete');
  await see(phone, 'Complete all Lesson content');
  await press(phone, 'Ok');
  await press(phone, 'Next');
  await see(phone, 'Topic 1');
  await press(phone, 'Mark as Complete');
  await page.getByText('Topic 1').waitFor({ state: 'detached' });
  await pressUntil(button(phone, 'Mark Complete'), button(phone, 'Completed'));
  await press(phone, 'Back');
  // It stays locked until the course has been loaded again.
  await press(phone, 'Water(?!.*Closed)');
  // Lesson 4 opens because the lesson before it was completed. It isn't completed itself, so
  // "Next" is refused below.
  await see(phone, 'Lesson 4 of 5');
  await press(phone, 'Next');
  await see(phone, 'Complete this Lesson before moving on.');
  await press(phone, 'OK');
  await press(phone, 'Back');
  await title(phone, 'Your first vegetable bed');
});

onBothPhones('A video opens its lesson, and another completes its own', async (phone) => {
  const { page, site } = phone;
  await openLesson(phone, 'Sowing under glass', 'Watch me sow');
  // The button stays disabled until the video has been watched, which is what playVideo is about
  // to change.
  await until(() => button(phone, 'Mark Complete').isDisabled());
  await playVideo(phone);
  await see(phone, 'Lesson Content');
  await until(() => button(phone, 'Mark Complete').isEnabled());
  await press(phone, 'Back');
  await press(phone, 'Pricking out');
  await see(phone, 'Lesson 2 of 4');
  // Until the first lesson has left the page, its video frame and its button could be taken for
  // those of the second.
  await page.getByText('Lesson 1 of 4').waitFor({ state: 'detached' });
  await playVideo(phone);
  // Nobody presses "Mark Complete" here: the end of the video does it.
  await button(phone, 'Mark Incomplete').waitFor();
  // The record goes by member and then by course, so this is what member 1 has completed in course
  // 3007. It is asked repeatedly, as the button may change before the site has saved.
  await eventually(() => assert.deepEqual(site.db.progress[1]?.[3007], [4026]));
  await press(phone, 'Mark Incomplete');
  await button(phone, 'Mark Complete').waitFor();
  await press(phone, 'Next');
  await see(phone, '00:00:01');
});

onBothPhones('A learner opens a material, reads the comments and answers one', async (phone) => {
  const { page, site } = phone;
  await openLesson(phone, 'Your first vegetable bed', 'Where the sun goes');
  // Held until the progress bar has been seen, which a quick answer could remove too soon.
  const opened = site.hold(({ path }) => path.endsWith('.pdf'));

  await page.getByRole('link', { name: 'Sun diary' }).click();
  await page.getByRole('progressbar').last().waitFor();
  await opened.release();

  await press(phone, 'Comments');
  await see(phone, 'The same here, and mine were fine.');
  // Counting starts at 0, so this is the third "Reply" button. The check of `parent` below proves
  // that it belongs to comment 8103.
  await page.getByRole('button', { name: 'Reply' }).nth(2).click();
  await see(phone, 'Replying to');
  // At once: a browser takes the scroll to the answered row for a drag, which ends the typing.
  await page.getByPlaceholder('Write a response...').fill('Good luck with them!');
  await press(phone, 'Send');
  await page.getByText('Replying to').waitFor({ state: 'detached' });
  await see(phone, 'Good luck with them!');
  assert.equal(site.db.comments.at(-1)?.parent, 8103);
  // The wheel acts on whatever lies under the pointer, so the pointer is first put over the list.
  await page.mouse.move(200, 400);
  // One turn of the wheel may not reach the end, so it is turned again until the last comment
  // shows.
  await until(async () => {
    await page.mouse.wheel(0, 3000);
    return page.getByText('The last of us to finish').isVisible();
  });
});

onBothPhones('A learner hands in an assignment, comments on it and deletes it', async (phone) => {
  const { page, site } = phone;
  await openLesson(phone, 'Sowing under glass', 'Show us your tray');
  await see(phone, '1 of 1 approved');
  await press(phone, 'Upload Assignments');
  const upload = site.hold('POST tessarine-app/learndash/v1/assignments/:step/upload');
  const file = { name: 'my second tray of lettuce.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') };
  await chooseFiles(page, () => press(phone, 'Browse'), file);
  // The name is cut after 20 characters, "my second tray of le", and the dots follow. The upload
  // is held so that it can be read at leisure.
  await see(phone, 'my second tray of le ...');
  await upload.release();
  // The new file raises the total at once but still awaits approval, hence 1 of 2.
  await see(phone, '1 of 2 approved');

  await press(phone, 'Comments: 0');
  await see(phone, 'No comments found');
  await page.getByPlaceholder('Write a response...').fill('Sown on Monday.');
  await press(phone, 'Send');
  await button(phone, 'Reply').waitFor();
  await press(phone, 'Back');
  // The second match is awaited, so a single button with this text is not enough.
  await page.getByRole('button', { name: 'Comments: 1' }).nth(1).waitFor();

  await press(phone, 'More');
  await press(phone, 'Delete');
  await see(phone, 'Are you sure you want to delete?');
  await press(phone, 'Confirm');
  // Back to 1 of 1 means that the new file went. Deleting the approved one would have left 0 of 1.
  await see(phone, '1 of 1 approved');
});
