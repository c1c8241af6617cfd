/*
 * Plays quizzes through the screen against the test site, through lost connections, restarts, a
 * time limit and a form. The tests open a quiz with openQuiz, move from card to card with goOn,
 * and read with sent what the quiz routes have received. Where a restart matters, the page is
 * reloaded midway and the quiz opened anew, so what it then shows has to come from what the phone
 * or the site has kept.
 */
import assert from 'node:assert/strict';
import { dragValue, liftAnswer, middleOf, pointerOf } from './dragging.ts';
import { button, exactButton, goBack, see, text } from './find.ts';
import { openQuiz } from './openQuiz.ts';
import { chooseFiles, eventually, logIn, onBothPhones, setFlightMode, until, type Phone } from './phone.ts';

const press = (phone: Phone, name: string) => exactButton(phone, name).click();
const choose = (phone: Phone, option: string) => text(phone, option).click();
const sent = ({ site }: Phone, end: string) => site.sent(`POST tessarine-app/learndash/v1/quiz/:id/${end}`);

/**
 * The number is that of the card expected after the press, so "Back" on card 5 is given 4. Waiting
 * for it keeps the next step from acting on the card that is leaving.
 */
async function goOn(phone: Phone, name: string, card: number) {
  await press(phone, name);
  await see(phone, `Question ${card} of`);
}

onBothPhones('A learner answers every kind of question, reads the results, and takes the quiz again', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openQuiz(phone, 'What you know by now', 'A bit of everything');
  await page.locator('iframe').last().contentFrame().getByText('Choose, write, sort and match').waitFor();
  await see(phone, 'Quiz 1 of 8');
  await goOn(phone, 'Start Quiz', 1);
  await choose(phone, 'Beans');
  await press(phone, 'Hint');
  await see(phone, 'little knots');
  await goOn(phone, 'Next', 2);
  await choose(phone, 'Kale');
  await choose(phone, 'Leek');
  await goOn(phone, 'Next', 3);
  await page.getByPlaceholder('Write Here...').fill('mulch');
  await goOn(phone, 'Next', 4);
  // A locator looks its elements up at each use, so this one still finds the inputs after the card
  // has been left and opened again.
  const blanks = page.locator('iframe').last().contentFrame().locator('input');
  await blanks.first().fill('full sun');
  await blanks.last().fill('morning');
  await goOn(phone, 'Next', 5);
  await goOn(phone, 'Back', 4);
  // The card can be back before its frame holds the answer again, hence the repeated look.
  await until(async () => (await blanks.first().inputValue()) === 'full sun');
  await goOn(phone, 'Next', 5);
  const pointer = await pointerOf(phone);
  const [seedling, flower] = [text(phone, 'Seedling'), text(phone, 'Flower')];
  await liftAnswer(pointer, seedling);
  // A little below the middle of Flower, so that it has to make room. With that middle at 300 the
  // goal is 315, and the wait below ends when Flower has moved up past 285.
  const goal = (await middleOf(flower)) + 15;
  await pointer.moveTo(goal);
  await until(async () => (await middleOf(flower)) < goal - 30);
  await pointer.release();
  await goOn(phone, 'Next', 6);
  await see(phone, 'Carrot');
  await dragValue(phone, pointer, 'Root', page.getByTestId(/matrix-cell/).filter({ hasText: 'Carrot' }));
  await goOn(phone, 'Next', 7);
  await choose(phone, 'A little');
  await goOn(phone, 'Next', 8);
  await page.getByPlaceholder('Write Here...').fill('Small and windy.');
  await press(phone, 'Review Question');
  await goOn(phone, 'Next', 9);
  await button(phone, 'Upload').click();
  const plan = { name: 'plan.pdf', mimeType: 'application/pdf', buffer: Buffer.from('%PDF') };
  await chooseFiles(page, () => button(phone, 'Browse').click(), plan);
  await see(phone, 'plan.pdf');
  await press(phone, 'Summary');
  // The card marked for review counts twice: among the 9 answered and as the one that needs
  // review.
  await see(phone, '9 Answered');
  await see(phone, '1 Needs review');
  await press(phone, 'Finish quiz');
  // How many answers were right is left open here.
  await see(phone, /of 9 questions answered correctly/i);
  await button(phone, 'View Details').click();
  await see(phone, 'Passing Score');
  await button(phone, 'Review Quiz').click();
  await see(phone, 'Which of these feeds the soil');
  // Two pages were opened on top of the results, the details and the review, so it takes two steps
  // back to reach "Take Again".
  await goBack(phone);
  await goBack(phone);
  await goOn(phone, 'Take Again', 1);
  await press(phone, 'Quiz summary');
  // A new attempt must not take over the answers of the last one.
  await see(phone, '0 Answered');
});

onBothPhones('A quiz on a bad line keeps its answers through two restarts, and is booked once', async (phone) => {
  const { page, site } = phone;
  const open = () => openQuiz(phone, 'What you know by now', 'A bit of everything');
  // Requests to this route fail while the quiz runs, so the answers found after the reload have to
  // be those that the phone kept.
  site.fail('POST tessarine-app/learndash/v1/quiz/:id/cookies', 'dropped connection');
  await logIn(phone);
  await open();
  await press(phone, 'Start Quiz');
  await choose(phone, 'Beans');
  // Jumps over cards 2 to 7, which stay empty. That is why the summary later counts 2 answers.
  await press(phone, 'Question 8');
  await page.getByPlaceholder('Write Here...').fill('Small and windy.');
  await press(phone, 'Review Question');

  await page.reload();
  await open();
  await press(phone, 'Continue Quiz');
  await see(phone, 'Question 8 of 9');
  await until(async () => (await page.getByPlaceholder('Write Here...').inputValue()) === 'Small and windy.');
  await goOn(phone, 'Next', 9);
  await press(phone, 'Summary');
  await see(phone, '2 Answered');
  // This finish has to end in an error on the page, and the quiz has to stay ready to be finished
  // after the next restart.
  site.fail('POST tessarine-app/learndash/v1/quiz/:id/save', 'lost answer', 1);
  await press(phone, 'Finish quiz');
  await see(phone, 'Server request failed');

  await page.reload();
  await open();
  await press(phone, 'Finish Quiz');
  await see(phone, 'Take Again');
  // One save is counted over both presses, the one that met the error and the one after the
  // restart.
  assert.equal(sent(phone, 'save').length, 1);
});

onBothPhones('Checked answers survive a restart, and a pass completes the topic', async (phone) => {
  const { page, site } = phone;
  const open = () => openQuiz(phone, 'What you know by now', 'One at a time', 'Right or wrong, at once');
  await logIn(phone);
  await open();
  await goOn(phone, 'Start Quiz', 1);
  await choose(phone, 'Air');
  await press(phone, 'Check');
  await see(phone, 'Turn it, and add something dry.');
  await goOn(phone, 'Next', 2);
  // Nothing is chosen on card 2, and Check then leads straight on to card 3. The press after it
  // returns to card 2 through the button that marks it for review.
  await goOn(phone, 'Check', 3);
  await press(phone, 'Question 2, Review');
  // The site must hold the latest position before the reload, or the quiz could continue from an
  // older one.
  await until(() => site.db.savedQuizzes['1-6006']?.main.nextQuestion === 7);

  await page.reload();
  await open();
  await goOn(phone, 'Continue Quiz', 2);
  await exactButton(phone, 'Question 1, Correct').waitFor();
  for (const option of ['Leaves', 'Cardboard', 'Straw']) await choose(phone, option);
  await press(phone, 'Check');
  await see(phone, 'Congratulations!');
  // After a verdict the card stays, so here it takes Next to go on.
  await goOn(phone, 'Next', 3);
  await choose(phone, 'Like a wrung-out sponge');
  // The last card is handed in without a Check, and still counts among the 3 right ones.
  await press(phone, 'Summary');
  await press(phone, 'Finish quiz');
  await see(phone, /3 of 3 questions/i);
  await press(phone, 'Continue');
  // "Mark Incomplete" is offered on a topic that is complete, and nobody has pressed anything to
  // complete it.
  await exactButton(phone, 'Mark Incomplete').waitFor();
});

onBothPhones('A guest runs out of time behind the offline card, and the answers are handed in', async (phone) => {
  const { page, site } = phone;
  // In seconds: 600 are the ten minutes shown as 00:10:00. It is set before the reload, so that
  // the app starts with it.
  site.db.quizzes.find(({ id }) => id === 6007)!.settings!._timeLimit = 600;
  // Has to come before the reload, so that the app's timers run on the clock that the test moves.
  await page.clock.install();
  await page.reload();
  await page.getByText('Continue without logging in').click();
  await openQuiz(phone, 'What you know by now', 'Against the clock', 'Before the kettle boils');
  await see(phone, '00:10:00');
  await goOn(phone, 'Start Quiz', 1);
  await choose(phone, 'Air');
  await setFlightMode(page, true);
  await see(phone, 'Come back later');
  await page.clock.fastForward(600_000);
  // Attached and not visible, since the offline card lies over the quiz.
  await page.getByText('00:00:00').waitFor({ state: 'attached' });
  await setFlightMode(page, false);
  // No button was pressed to finish: with the time up and the line back, the app hands in the one
  // answer itself.
  await see(phone, /1 of 3 questions/i);
  assert.ok(sent(phone, 'save')[0]?.body.guest_user_id);
});

onBothPhones('A form must be filled in before its quiz starts', async (phone) => {
  const { page } = phone;
  await logIn(phone);
  await openQuiz(phone, 'Paperwork', 'Tell us about your plot');
  await press(phone, 'Start Quiz');
  await see(phone, 'Invalid email address');
  await page.getByLabel('Your name').fill('Ada');
  await page.getByLabel('Your e-mail').fill('ada@example.org');
  // The button is deaf for a moment after a press.
  await eventually(async () => {
    await exactButton(phone, 'Start Quiz')
      .click({ timeout: 500 })
      .catch(() => {});
    // Throws until a start with the form has arrived, which brings about the next try. A press
    // that fails is ignored, as the button may already be gone because the one before it worked.
    assert.equal(sent(phone, 'start')[0]?.body.form[71], 'Ada');
  });
  await see(phone, 'What lifts potatoes?');
});
