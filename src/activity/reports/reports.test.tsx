/*
 * Runs reports through the real provider, form and store against a fake site, checking what is
 * shown, what is sent and which actions follow. Most tests open the form by pressing a small text
 * that calls useReport; one dispatches the report itself to look at the conversation cache.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import { setUpApp } from '@/app/testing';
import { messagesSetThread, threadRequested } from '@/messages/actions';
import { useReport } from '../reporting';
import { press } from '../testing';
import { ReportProvider } from './components/ReportProvider';
import { reportActions } from './actions';
import type { ReportedItem } from './context';

const app = setUpApp();
const REPORT = 'POST tessarine/v1/moderation/report';

/**
 * Logs in before rendering, because the modal closes itself for a guest.
 */
async function report(itemType: string, id: number, item: ReportedItem) {
  // useReport reads the provider's context, so it has to run in a component below ReportProvider.
  const Opener = () => {
    const start = useReport(itemType);
    return <Text onPress={() => start(id, item)}>Flag</Text>;
  };
  await app.launch();
  await app.logIn();
  await render(
    <Provider store={app.store}>
      <ReportProvider>
        <Opener />
      </ReportProvider>
    </Provider>,
    { wrapper: GestureHandlerRootView },
  );
  await press('Flag');
}

/** The button is deaf for two seconds after a press. */
let clock = 0;
async function submit() {
  // Each call moves the time on by 3000 ms, past the two seconds: the first press is at 3000, the
  // next at 6000. The counter is shared by all tests and never goes back.
  jest.spyOn(performance, 'now').mockReturnValue((clock += 3000));
  await fireEvent.press(screen.getByText('Submit'));
}

test('a participant is reported as the member they are; a refusal keeps the note', async () => {
  // The participant's id is 900 and the member's is 3. For a member, reported alone does not count
  // as already reported, so the form must open.
  await report('member', 900, { user_id: 3, reported: true });
  await screen.findByText('Fake account');
  expect(screen.queryByText('Misleading')).toBeNull();
  await press('Other');
  // OTHER without a note must be refused with a message.
  await submit();
  await screen.findByText('Please fill out this field');

  await fireEvent.changeText(screen.getByPlaceholderText('Write your report content'), 'Sells weeds');
  // The last argument limits the failure to one request, so the later submit gets through.
  app.site.fail(REPORT, { status: 500, message: 'The shed is locked.' }, 1);
  await submit();
  await screen.findByText('The shed is locked.');
  // This reason hides the note field, yet the text typed before is expected in the body below.
  await press('Unkind');
  await submit();
  await waitFor(() => expect(screen.queryByText('Report Member')).toBeNull());
  const body = { note: 'Sells weeds', report_category: 2, user_report: 1, item_id: 3, item_type: 'user_report' };
  expect(app.site.sent(REPORT).at(-1)?.body).toEqual(body);
  expect(app.types).toContain('MESSAGES_FETCH_REQUESTED');
});

test('an open conversation is there again after a post was reported', async () => {
  const [thread] = app.site.db.threads;
  // Picks a post that is not by member 1.
  const post = app.site.db.activity.find(({ author }) => author !== 1)!;
  await app.launch();
  await app.logIn();
  const isThere = () => app.store.getState().messagesCache.byId.has(String(thread!.id));
  // The refresh after a report asks for a thread only if one is current.
  app.store.dispatch(messagesSetThread(thread!.id));
  app.store.dispatch(threadRequested(thread!.id));
  await waitFor(() => expect(isThere()).toBe(true));

  const body = { item_id: post.id, item_type: 'activity', report_category: 2, note: '' };
  app.store.dispatch(reportActions.reportContent(body));
  await waitFor(() => expect(app.types).toContain('REPORT_CONTENT_SUCCESS'));
  // The first THREAD_SUCCESS comes from opening the thread and the second from the refresh.
  // Waiting for both keeps the check below from passing on the copy cached before the report.
  await waitFor(() => expect(app.types.filter((type) => type === 'THREAD_SUCCESS')).toHaveLength(2));
  expect(isThere()).toBe(true);
});

test('without a default category one has to be chosen', async () => {
  const options = [{ name: 'Spam', value: 1, show_when: 'content' }];
  // Answers with a body instead of an error, so the form gets one option and no is_default_option.
  app.site.fail('GET tessarine/v1/moderation/report', { body: [{ options }] });
  await report('forum', 1, {});
  await screen.findByText('Spam');
  await submit();
  await screen.findByText('Please select a report category');
  // The missing category is caught before a request is made.
  expect(app.site.sent(REPORT)).toEqual([]);
});

// The last column is the word in the notice: report_type where the item has one, otherwise the
// item type.
test.each<[string, ReportedItem, string]>([
  ['activity', { reported: true, report_type: 'Post' }, 'Post'],
  ['member', { isReportedUser: true }, 'member'],
  ['member', { current_user_permissions: { user_reported: true } }, 'member'],
])('a reported %s only says so: %j', async (itemType, item, word) => {
  await report(itemType, 3, item);
  await screen.findByText(`You have already reported this ${word}`);
  // The form asks for categories when it mounts, so the absence of that request shows it was not
  // opened.
  expect(app.types).not.toContain('REPORT_CONTENT_CATEGORIES_REQUEST');
});
