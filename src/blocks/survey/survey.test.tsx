/*
 * Runs the survey screen in the whole app against the test site, whose forms and replies the tests
 * change as they go. They cover sending after a failure, replies that arrive after another survey
 * was opened, retrying a failed load, and a draft that no longer fits its question. What was sent
 * is read back from the site's data, and the rest from the screen and the store.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { setUpOpening } from '@/app/testing/openApp';
import { getNavigationService } from '@/navigation';
import { pressAlert, waitForAlert } from '@/platform/testing';
import { SurveyActions } from './survey';

const app = setUpApp();
const openAsMember = setUpOpening(app);

/**
 * The id is given as text, so the screen's conversion to a number is part of each test.
 */
const open = async (id: string) => {
  await openAsMember();
  await act(async () => getNavigationService().navigate('SurveyScreen', { id }));
};

test('a survey is filled in, keeps its answers through a failure, and says when it is sent', async () => {
  await open('1');
  await fireEvent.changeText(await screen.findByLabelText('Your plot'), 'Nine');
  await fireEvent.press(screen.getByRole('checkbox', { name: 'The committee may keep my answers for a year.' }));
  await fireEvent.press(screen.getByLabelText('What did you grow?'));
  await fireEvent.press(await screen.findByRole('checkbox', { name: 'Leeks' }));
  expect(screen.queryByText('Seen by')).toBeNull();

  const { forms } = app.site.db;
  // With no forms on the site the submission fails. The array is kept aside and put back for the
  // second attempt.
  app.site.db.forms = [];
  const submit = () => fireEvent.press(screen.getByText('Submit', { includeHiddenElements: true }));
  await submit();
  expect((await waitForAlert()).message).toContain('a problem sending');
  pressAlert('OK');

  app.site.db.forms = forms;
  // Past the time in which the button drops a second press.
  const later = jest.spyOn(performance, 'now').mockReturnValue(performance.now() + 1000);
  await submit();
  later.mockRestore();
  await screen.findByText("Well done! You've completed Summer survey");
  // The answers were given before the failure and not typed again, so this shows that they
  // survived it. "3.1" is the box left unticked, sent as an empty string, and "5.1" is the
  // consent.
  expect(app.site.db.formEntries).toMatchObject([{ form_id: 1, 1: 'Nine', '3.1': '', '3.2': 'Leeks', '5.1': '1' }]);

  app.store.dispatch(SurveyActions.resultRequest());
  await waitFor(() => expect(app.store.getState().survey.results.data.size).toBe(1));
});

// Both submissions share one place in the store, so the late reply for survey 1 lands there while
// survey 2 is still being sent.
test('the answer to one survey is not taken for the next one’s', async () => {
  app.site.db.forms.push({ ...app.site.db.forms[0]!, id: 2, title: 'Winter survey' });
  const press = async () => fireEvent.press(await screen.findByText('Submit'));
  // Holds the reply until the second survey is open and sent as well.
  const first = app.site.hold('POST gf/v2/forms/1/entries', 1);
  await open('1');
  await press();
  await first.arrived;
  await act(async () => getNavigationService().getNavigator()?.goBack());
  await act(async () => getNavigationService().navigate('SurveyScreen', { id: '2' }));
  await screen.findByText('Winter survey');

  const second = app.site.hold('POST gf/v2/forms/2/entries', 1);
  await press();
  await second.arrived;
  await act(first.release);
  // Waits until the first reply has reached the store. Checked any sooner, the missing thanks
  // would prove nothing.
  await waitFor(() => expect(app.store.getState().survey.entries.data).not.toBeNull());
  expect(screen.queryByText(/^Well done/)).toBeNull();
  await act(second.release);
  expect(await screen.findByText("Well done! You've completed Winter survey")).toBeTruthy();
});

// The site has no form 2 at first, so loading fails. Giving its first form that id lets the retry
// succeed.
test('a survey that can’t be loaded can be asked for again', async () => {
  await open('2');
  const retry = await screen.findByText('Retry');
  app.site.db.forms[0]!.id = 2;
  await fireEvent.press(retry);
  expect(await screen.findByText('How was the harvest?')).toBeTruthy();
});

// Leaving the screen keeps "Nine" as a draft. The question then takes several choices, so its
// control meets a plain text where it would itself have written a list.
test('a begun survey opens also after a question has become one of another kind', async () => {
  await open('1');
  await fireEvent.changeText(await screen.findByLabelText('Your plot'), 'Nine');
  await act(async () => getNavigationService().getNavigator()?.goBack());
  const [plot, harvest] = app.site.db.forms[0]!.fields;
  Object.assign(plot!, { type: 'multiselect', choices: harvest!.choices });
  await act(async () => getNavigationService().navigate('SurveyScreen', { id: '1' }));
  // All three pickers show their placeholder, the changed question's too: "Nine" ticks none of its
  // choices.
  await waitFor(() => expect(screen.getAllByText('Choose')).toHaveLength(3));
});
