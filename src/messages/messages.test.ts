/*
 * Runs the whole messages feature against a simulated site: a test dispatches an action, waits
 * with after for the type that ends it, and reads the state. Where the order of events matters, a
 * request or its answer is held back and released once something else has happened. Threads and
 * messages are also written straight into the site's database, which the phone learns of only by
 * asking or by a push. The tables near the end check single functions without the store.
 */
import { waitFor } from '@testing-library/react-native';
import { uploadIdOf } from '../../site/routes/uploads';
import { setUpApp } from '@/app/testing';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import { makeAction } from '@/store/action';
import { settingsLoadingSuccess, shouldSettingsResetState } from '@/store/config';
import { storeClosed } from '@/store/lifecycle/closing';
import * as actions from './actions';
import { getUserOnlineStatus } from './presence/selectors';
import { createThreadFinder } from './picker/useRecipients';
import { threadLiveMessageAfterAjaxReceived } from './realtime/actions';
import { getMessageById, getNewestId } from './selectors';
import { messagesOf } from './testing';
import { dayLabelOf } from './thread/dayLabels';
import { insertByHash, withNewestPage } from './threads';
import type { SendParams } from './types';
import { getMessageTextForMedia, messageToViewModel } from './viewModels';

const app = setUpApp();
const { state, after, start, inbox, loadInbox, asMember } = messagesOf(app);
const [LIST, THREAD, SEND] = [
  'GET tessarine/v1/messages',
  'GET tessarine/v1/messages/:id',
  'POST tessarine/v1/messages',
];
/**
 * Read anew with each call. A value kept from an earlier call does not change, so it can be
 * compared with a later one.
 */
const shown = () => state().thread.currentMessages;
/**
 * A conversation runs from its oldest message to its newest, so the newest are taken from the end
 * and come in ascending order.
 */
const newestIds = (count: number) =>
  shown()
    .data.takeLast(count)
    .map(({ id }) => id)
    .toArray();

/**
 * The thread is made the current one first, because an answer for any other thread leaves the
 * shown conversation as it is.
 */
const open = (id: number) => {
  app.store.dispatch(actions.messagesSetThread(id));
  return after('THREAD_SUCCESS', actions.threadRequested(id));
};

describe('the inbox', () => {
  beforeEach(() => start());

  test('says in each row who wrote last, and what', () => {
    // Made for member 1, who is logged in here; what they wrote last themselves, as in thread 4,
    // is marked with 'You: '.
    const row = (id: number) =>
      messageToViewModel({ t, config: {}, currentUser: { id: 1 } })(getMessageById(state())(id)!);
    expect([1, 4, 9].map((id) => row(id).lastSenderNameDisplay)).toEqual(['', 'You: ', 'Priya Nair: ']);
    expect(t(`messages:${getMessageTextForMedia(row(8))}`, { count: row(8).media?.length })).toBe('Sent some photos');
    expect(row(12)).toMatchObject({ allBlocked: true, canBlock: false });
    expect(row(10)).toMatchObject({ title: 'Balcony Growers', recipientsCount: 9 });
  });

  test('moves a thread into the archive, and keeps its rows over a restart', async () => {
    // Waits for the fetch and not for the action itself: archiving is followed by a request for
    // the archive, whose answer brings the site's total. One thread was archived before, so it is
    // 2.
    await after('MESSAGES_FETCH_SUCCESS', actions.actionThreadRequested(2, 'hide_thread', 1));
    expect(state().messages.archiveCount).toBe(2);
    expect(app.site.sent(LIST).at(-1)?.query.is_hidden).toBe('1');
    await app.launch();
    expect(inbox().slice(0, 3)).toEqual([1, 3, 4]);
    expect(getMessageById(state())(3)?.unread_count).toBe(1);
  });

  test('leaves no thread out of the next page after others were archived', async () => {
    const messages = [{ id: 1000, sender: 2, text: 'Old', created: '2020-01-01T00:00:00' }];
    // With 20 threads a page, these 25 make sure that there is a second one.
    for (let id = 100; id < 125; id++)
      app.site.db.threads.push({ id, members: [1, 2, id], group: 0, messages, unread: {}, hiddenBy: [] });
    await loadInbox();
    // Each archived thread moves the later ones up by one on the site. After three, the threads
    // that stood at places 21 to 23 belong to page 1, and a plain request for page 2 would skip
    // them.
    for (const id of inbox().slice(0, 3))
      await after('MESSAGES_FETCH_SUCCESS', actions.actionThreadRequested(id, 'hide_thread', 1));
    while (!state().messages.all.isLastPage)
      await after('MESSAGES_FETCH_SUCCESS', actions.messagesRequested('all', {}, false));
    // The length fails both ways, with a thread left out and with one listed twice.
    expect(inbox().filter((id) => Number(id) >= 100)).toHaveLength(25);
  });

  test('has somebody who writes for the first time once a push tells of it, and keeps its further pages', async () => {
    const messages = [{ id: 1000, sender: 2, text: 'Old', created: '2020-01-01T00:00:00' }];
    for (let id = 100; id < 125; id++)
      app.site.db.threads.push({ id, members: [1, 2, id], group: 0, messages, unread: {}, hiddenBy: [] });
    await loadInbox();
    await after('MESSAGES_FETCH_SUCCESS', actions.messagesRequested('all', {}, false));
    const before = inbox();
    // A push names no filter, so its answer fills the cache and may put its page in front of the
    // inbox, but does not replace the list.
    const push = () =>
      after(
        'MESSAGES_FETCH_SUCCESS',
        makeAction('ON_RECEIVE_NOTIFICATION', { notification: { data: { component_name: 'messages' } } }),
      );
    await asMember(30, 'POST messages', { recipients: [1], message: 'Hi' });
    await push();
    // The ids 100 to 124 are taken, so the new thread gets 125. The rows of the second page have
    // to stay, though the push asked for the first one only.
    expect(inbox()).toEqual([125, ...before]);

    // A report empties all lists. They are loaded anew when they are opened next, if they are still empty then.
    app.store.dispatch(makeAction('REPORT_CONTENT_SUCCESS', { response: {} } as never));
    // A page put into the emptied inbox would look like a loaded list, and the screen asks anew
    // only for an empty one.
    await push();
    expect(inbox()).toEqual([]);
    await loadInbox();

    app.store.dispatch(actions.messagesSearchOpen(state().messages.all.ids));
    await after('MESSAGES_FETCH_SUCCESS', actions.messagesRequested('all', {}, true, 'Beans', true));
    const found = inbox();
    // During a search the page of a push goes to the cache alone, so the matches stay as they
    // were.
    await push();
    expect(inbox()).toEqual(found);
  });

  test('keeps its order where a push comes while the next page loads', async () => {
    for (let id = 100; id < 145; id++) {
      // Message ids fall while thread ids rise: thread 100 holds message 900 and thread 144
      // message 856. The dates are all equal and would give no order by themselves.
      const messages = [{ id: 1000 - id, sender: 2, text: 'Old', created: '2020-01-01T00:00:00' }];
      app.site.db.threads.push({ id, members: [1, 2, id], group: 0, messages, unread: {}, hiddenBy: [] });
    }
    const loadNext = () => after('MESSAGES_FETCH_SUCCESS', actions.messagesRequested('all', {}, false));
    await loadInbox();
    await loadNext();
    const page = app.site.hold(LIST, 1);
    const isLoaded = loadNext();
    await page.arrived;
    // This second hold catches the refresh of the push. The page asked for earlier is released
    // first, so its rows reach the cache between the push's request and its answer.
    const pushed = app.site.hold(LIST, 1);
    app.store.dispatch(
      makeAction('ON_RECEIVE_NOTIFICATION', { notification: { data: { component_name: 'messages' } } }),
    );
    await pushed.arrived;
    await page.release();
    await isLoaded;
    const before = inbox();
    // The type has been logged several times by now, so only what is logged from here on may
    // count.
    const { length } = app.types;
    await pushed.release();
    await waitFor(() => expect(app.types.slice(length)).toContain('MESSAGES_FETCH_SUCCESS'));
    // The rows of the further page are new to the cache since the push asked, but older than the
    // last thread of its answer. They must not be taken for news and moved up.
    expect(inbox()).toEqual(before);
  });

  test('goes on to its end where custom code asks for fewer threads a page', async () => {
    await loadInbox();
    const all = new Set(inbox());
    const { messagesScreenApi } = getExternalCodeSetup();
    messagesScreenApi.setFetchParamsFilter((query: object) => ({ ...query, per_page: 2 }));
    await loadInbox();
    // Two rows fill a page of 2. Measured against the app's own 20 they would look like the last
    // page, and the list would end here.
    expect(state().messages.all.isLastPage).toBe(false);
    const loadPage = () => after('MESSAGES_FETCH_SUCCESS', actions.messagesRequested('all', {}, false));
    await loadPage();
    // Several pages of theirs, but a part of one of the app's.
    for (const id of inbox().slice(0, 3)) {
      await after('MESSAGES_FETCH_SUCCESS', actions.actionThreadRequested(id, 'hide_thread', 1));
      all.delete(id);
    }
    // Four rows were shown and three are archived, which is one and a half pages of 2. The next
    // page has to be worked out with the custom size for the loop to find the remaining threads.
    while (!state().messages.all.isLastPage) await loadPage();
    expect(new Set(inbox())).toEqual(all);
    // The custom code is kept outside the app's store, so it would go on to change the queries of
    // later tests.
    resetExternalCodeSetup();
  });

  test('shows the matches that it holds at once, appends the site’s, and forgets the search when it closes', async () => {
    const all = state().messages.all.ids;
    for (let id = 100; id < 125; id++) {
      const messages = [{ id: id * 10, sender: 2, text: 'More beans (dried)', created: '2020-01-01T00:00:00' }];
      app.site.db.threads.push({ id, members: [1, 2, id], group: 0, messages, unread: {}, hiddenBy: [] });
    }
    app.store.dispatch(actions.messagesSearchOpen(all));
    const searching = after('MESSAGES_FETCH_SUCCESS', actions.messagesRequested('all', {}, true, 'Beans', true));
    // Checked before anything is awaited: thread 3 is the match that the phone finds by itself.
    expect(inbox()).toEqual([3]);
    await searching;
    await after('MESSAGES_FETCH_SUCCESS', actions.messagesRequested('all', {}, false, 'Beans', true));
    // One match from the phone and 25 from the site, in a page of 20 and one of 5. The ids found
    // on the phone are sent along as excluded, so the site's pages do not count them.
    expect(new Set(inbox()).size).toBe(26);

    const late = app.site.hold(LIST, 1);
    // A lone bracket is no valid regular expression, so the search has to take the term as plain
    // text.
    app.store.dispatch(actions.messagesRequested('all', {}, true, '(', true));
    await late.arrived;
    app.store.dispatch(actions.messagesSearchClose(all, 'all'));
    await late.release();
    // The search closed while its answer was held. Its late rows are dropped, the old ids are
    // back, and the list does not stay in its loading state.
    expect(state().messages).toMatchObject({ all: { ids: all, loadingState: 'idle' } });
    expect(state().messages.searchBackup.ids.size).toBe(0);
  });

  test('keeps what the member did while the site was answering', async () => {
    // With the member as the sender of all messages in thread 3, deleting their own messages
    // empties it, and it has to leave the inbox.
    for (const message of app.site.db.threads.find(({ id }) => id === 3)!.messages) message.sender = 1;
    const late = app.site.holdAnswer(LIST, 1);
    app.store.dispatch(actions.messagesRequested('all', {}, true));
    await late.arrived;
    await after('ACTION_THREAD_SUCCESS', actions.messagesSetThread(1, true));
    await after('MESSAGES_FETCH_SUCCESS', actions.actionThreadRequested(2, 'hide_thread', 1));
    await after('ACTION_THREAD_SUCCESS', actions.actionThreadRequested(3, 'delete_messages'));
    await after('MESSAGE_NEW_SUCCESS', actions.newMessageRequest({ id: 4, message: 'Gladly' }));
    await after(
      'MESSAGE_NEW_SUCCESS',
      actions.newMessageRequest({ recipients: [20], message: 'Hello' }, undefined, false, true),
    );
    const begun = inbox()[0]!;
    await after('MESSAGES_FETCH_SUCCESS', late.release);
    // Threads 2 and 3 stay away although the held answer still lists them. The thread just begun
    // is put in though the answer lacks it, and 4 stands above 1 because of the reply.
    expect(inbox().slice(0, 4)).toEqual([begun, 4, 1, 5]);
    const [read, written] = [1, 4].map((id) => getMessageById(state())(id));
    expect([read?.unread_count, written?.messages?.at(-1)?.message?.raw]).toEqual([0, 'Gladly']);
  });

  test('stands in the order of the dates when more was written than the member knows of', async () => {
    const late = app.site.hold(LIST, 1);
    app.store.dispatch(actions.messagesRequested('all', {}, true));
    await late.arrived;
    await after('MESSAGE_NEW_SUCCESS', actions.newMessageRequest({ id: 5, message: 'Gladly' }));
    const { messages } = app.site.db.threads[5]!;
    // Written at the site behind the phone's back, into thread 6, which is at index 5. It is later
    // than the member's reply in thread 5, so 6 comes first.
    messages.push({ ...messages.at(-1)!, id: 990, created: '2030-01-01T00:00:00' });
    await after('MESSAGES_FETCH_SUCCESS', late.release);
    expect(inbox().slice(0, 3)).toEqual([6, 5, 1]);
  });

  test('holds a conversation again that was taken out of the archive', async () => {
    expect(inbox()).not.toContain(11);
    // The value 0 takes the thread out of the archive. The refresh that follows is for the inbox,
    // and its answer brings the row back.
    await after('MESSAGES_FETCH_SUCCESS', actions.actionThreadRequested(11, 'hide_thread', 0));
    expect(inbox()).toContain(11);
  });

  test('keeps its rows when the site changes its features while it is answering', async () => {
    const rows = inbox();
    const late = app.site.hold(LIST, 1);
    const refreshed = loadInbox();
    await late.arrived;
    const { settings } = state().settings;
    const learndash = { is_enabled_ios: false, is_enabled_android: false };
    const changed = { ...settings, features: { ...settings.features, learndash } };
    app.store.dispatch(settingsLoadingSuccess(changed, shouldSettingsResetState(settings, changed)));
    // The changed features empty the cache, and opening a thread puts one record back. The cache
    // is then no longer empty, so only the comparison of the settings shows that the other threads
    // were not deleted.
    await open(1);
    await late.release();
    await refreshed;
    expect(inbox()).toEqual(rows);
  });

  test('keeps its rows when a refresh fails', async () => {
    const before = inbox();
    app.site.fail(LIST, 'broken JSON');
    await after('MESSAGES_FETCH_FAIL', actions.messagesRequested('all', {}, true));
    expect(inbox()).toEqual(before);
  });
});

describe('a conversation', () => {
  beforeEach(() => start());

  test('loads page by page, and again after a refresh of all of it', async () => {
    await open(8);
    while (!shown().isLastTimestamp) await after('THREAD_SUCCESS', actions.threadRequested(8, 'threadId', false));
    // Compares all ids in order with the site's, so a gap, a repeated message or a page put at the
    // wrong end would show.
    expect(
      shown()
        .data.map(({ id }) => id)
        .toArray(),
    ).toEqual(app.site.db.threads[7]!.messages.map(({ id }) => id));
    await after('THREAD_SUCCESS', actions.threadRequested(8));
    // The refresh leaves one page of 10, and the paging starts over, so the older messages can be
    // loaded again.
    expect([shown().data.size, shown().isLastTimestamp]).toEqual([10, false]);
  });

  test('is not changed by what is answered for another one', async () => {
    await open(1);
    const before = shown();
    await after('THREAD_SUCCESS', actions.threadRequested(2));
    await after('MESSAGE_NEW_SUCCESS', actions.newMessageRequest({ id: 2, message: 'Hi' }));
    app.site.fail(THREAD, { status: 500 });
    await after('THREAD_FAIL', actions.threadRequested(2));
    // Tests for the same object and not an equal one: answers for thread 2, failed ones included,
    // must not touch the shown conversation at all.
    expect(shown()).toBe(before);
    expect(state().thread.currentId).toBe(1);
  });

  test('shows a reply from the site’s answer while its channel is not subscribed', async () => {
    await open(1);
    await after(
      'MESSAGE_NEW_SUCCESS',
      actions.newMessageRequest({
        id: 1,
        message: '<p>Yes</p>',
        recipients: [5],
        medias: [{ upload_id: uploadIdOf(301) }],
        files: [],
      }),
    );
    const [first] = app.site.sent(SEND);
    // The whole body is compared, so the empty files and the recipients of a reply would fail the
    // test if they were sent along.
    expect(first?.body).toEqual({
      id: 1,
      message: '<p>Yes</p>',
      bp_media_ids: [uploadIdOf(301)],
      sender_id: 1,
      // The channel may be back by the time that the site tells others of it.
      hash: expect.stringMatching(/^\d{13}$/),
      send_at: expect.stringMatching(/^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d$/),
    });
    expect(shown().data.last()).toMatchObject({ message: { raw: '<p>Yes</p>' }, bp_media_ids: [{ id: 301 }] });
  });

  const photo = { upload_id: uploadIdOf(301) };
  const more = { medias: [photo], videos: [{ upload_id: uploadIdOf(400) }], files: [{ id: uploadIdOf(14) }] };
  test.each<[what: string, message: SendParams]>([
    ['a reply', { id: 1, message: '<p>Yes</p>' }],
    ['a reply without words', { id: 1, message: '<p></p>', ...more }],
    ['a first message to two', { recipients: [30, 31], message: '<p>Hello</p>' }],
    ['a message to a group', { group_id: 1, type: 'open', users: 'all', message: '<p>Hello</p>', medias: [photo] }],
  ])('has %s once, though its answer was lost and it was sent again', async (_, message) => {
    const count = () => app.site.db.threads.flatMap(({ messages }) => messages).length;
    const before = count();
    const answer = app.site.holdAnswer(({ method, path }) => method === 'POST' && /messages(\/group)?$/.test(path), 1);
    // The newest message id known before sending goes into the params. The second attempt uses
    // these params and the first one's hash again, which is what both have in common for finding
    // the message already saved.
    const first = actions.newMessageRequest({ ...message, after: getNewestId(state()) });
    app.store.dispatch(first);
    await answer.arrived;
    // The connection ends after the request has reached the site but before its answer reaches the
    // app, so the app has to report a failure.
    await after('MESSAGE_NEW_FAIL', app.site.goAway);
    await app.site.comeBack();
    // More than a page has been written since.
    const { messages } = app.site.db.threads.toSorted((a, b) => b.messages.at(-1)!.id - a.messages.at(-1)!.id)[0]!;
    for (let second = 10; second < 22; second++)
      messages.push({ id: 990 + second, sender: 5, text: 'So', created: `2031-01-01T00:00:${second}` });
    await after('MESSAGE_NEW_SUCCESS', actions.newMessageRequest(first.params, first.hash, true));
    // Twelve messages come from the loop, for the seconds 10 to 21, and one is the member's own. A
    // second copy would make it 14.
    expect(count()).toBe(before + 13);
  });

  test('shows with a reply what others have written since', async () => {
    await open(1);
    const { messages } = app.site.db.threads[0]!;
    messages.push({ ...messages.at(-1)!, id: 990, sender: 5 });
    await after('MESSAGE_NEW_SUCCESS', actions.newMessageRequest({ id: 1, message: 'Yes' }));
    // The other member's message was never announced to the phone. It comes with the answer to the
    // reply, which gets the next id.
    expect(newestIds(2)).toEqual([990, 991]);
    // More than a page of them: the older ones are loaded from there on.
    for (let id = 1000; id < 1015; id++)
      messages.push({ id, sender: 5, text: 'So', created: `2031-01-01T00:00:${id - 990}` });
    await after('MESSAGE_NEW_SUCCESS', actions.newMessageRequest({ id: 1, message: 'Yes' }));
    await after('THREAD_SUCCESS', actions.threadRequested(1, 'threadId', false));
    // The thread has 24 messages by now: 6 at first, 990 and 991, the 15 from the loop, and 1015.
    // Shown are the newest two pages of 10, without a gap where the first page ended.
    expect(shown().data.size).toBe(20);
    expect(newestIds(16)).toEqual([...Array.from({ length: 15 }, (_, at) => 1000 + at), 1015]);
  });

  test('gets the message that a push tells of, loses one that was deleted, and keeps its older pages', async () => {
    await open(8);
    await after('THREAD_SUCCESS', actions.threadRequested(8, 'threadId', false));
    const { messages } = app.site.db.threads[7]!;
    // Takes out the message before the newest one. With 990 added, the two loaded pages still make
    // 20.
    const [deleted] = messages.splice(-2, 1);
    messages.push({ ...messages.at(-1)!, id: 990 });
    const notification = { data: { component_name: 'messages' } };
    await after('MESSAGE_SHOW_NEWER', makeAction('ON_RECEIVE_NOTIFICATION', { notification }));
    expect([shown().data.size, shown().data.last()?.id]).toEqual([20, 990]);
    expect(newestIds(20)).not.toContain(deleted?.id);
    const before = app.types.length;
    await loadInbox();
    // The refreshed inbox holds nothing newer for the open thread, so the conversation is not
    // asked for again.
    expect(app.types.slice(before)).not.toContain('THREAD_REQUESTED');
  });

  test('keeps its messages when it is marked read, also where the site answers with the newest one alone', async () => {
    await open(8);
    await after('THREAD_SUCCESS', actions.threadRequested(8, 'threadId', false));
    const read = () => after('ACTION_THREAD_SUCCESS', actions.actionThreadRequested(8, 'unread', 0));
    const messages = [{ id: 990, sender_id: 6, message: { raw: 'Still growing' } }];
    // Replaces a single answer with one that has only the newest message, which must be added to
    // the 20 that are shown and not replace them.
    app.site.fail('POST tessarine/v1/messages/action/:id', { body: { ...getMessageById(state())(8), messages } }, 1);
    await read();
    expect([shown().data.size, newestIds(1)]).toEqual([21, [990]]);

    // More than a page of them has come live since one was last loaded.
    const { messages: saved } = app.site.db.threads[7]!;
    for (let id = 990; id < 1002; id++) {
      saved.push({ id, sender: 6, text: 'So', created: `2031-01-01T00:00:${id - 980}` });
      const message = { id, sender_id: 6, content: 'So' };
      // Each message is both saved at the site and announced live. 990 is shown already and must
      // not be added a second time.
      app.store.dispatch(threadLiveMessageAfterAjaxReceived(8, { thread_id: 8, hash: '', message }));
    }
    await read();
    // 21 messages and the eleven new ones from 991 to 1001. The answer of the site covers fewer
    // than have come live, and those before it have to stay.
    expect([shown().data.size, newestIds(1)]).toEqual([32, [1001]]);
  });

  test('is found by its other member and marked read; with a stranger there is none', async () => {
    // Member 5 leads to thread 1. The thread is marked read once it is found, so that later
    // success is the one to wait for.
    await after('ACTION_THREAD_SUCCESS', actions.threadRequested(5, 'recipientId'));
    expect([state().thread.currentId, shown().data.size, getMessageById(state())(1)?.unread_count]).toEqual([1, 6, 0]);
    await after('THREAD_FAIL', actions.threadRequested(30, 'recipientId'));
    expect(state().thread.currentId).toBeNull();
  });

  test('between two others, which an earlier version may have kept, is not taken for one’s own', async () => {
    const find = createThreadFinder([{ id: 6, text: 'Kenji' }]);
    const [own, threads] = [find(state()), state().messagesCache.byId.toList().toArray()];
    expect(own?.recipients?.['6']).toBeDefined();
    await app.logIn(app.site.logins.administrator);
    await after('GET_USER_SUCCESS', app.start);
    // Gives the new user the threads of the one before. Member 6 is in one of them but the
    // administrator is not, so the finder must return nothing.
    app.store.dispatch(actions.messagesAddToCache(threads));
    expect(find(state())).toBeUndefined();
  });

  test('that is new comes first, and goes when its only messages are deleted', async () => {
    await after(
      'MESSAGE_NEW_SUCCESS',
      actions.newMessageRequest({ message: 'Hello', recipients: [30] }, undefined, false, true),
    );
    // The site began with twelve threads, so the new one is 13.
    expect(inbox()[0]).toBe(13);
    await after('ACTION_THREAD_SUCCESS', actions.actionThreadRequested(13, 'delete_messages'));
    expect(inbox()).not.toContain(13);
  });

  test('lists its participants in pages', async () => {
    await after(
      'MESSAGE_NEW_SUCCESS',
      actions.newMessageRequest({ message: 'Hello', group_id: 14, type: 'open', users: 'all' }),
    );
    await after('THREAD_RECIPIENTS_SUCCESS', actions.threadRecipientsRequest(13, true));
    await after('THREAD_RECIPIENTS_SUCCESS', actions.threadRecipientsRequest(13));
    const { data, isLastPage } = state().thread.currentRecipients;
    // The first request starts the list and the second appends to it. Group 14 is at index 13, and
    // its members tell how many there must be.
    expect([data.size, isLastPage]).toEqual([Object.keys(app.site.db.groups[13]!.members).length, true]);
  });

  test('takes no message from a stranger, nor one to somebody who is blocked', async () => {
    expect(await asMember(30, 'POST messages', { id: 1, message: 'Hi' })).toBe(403);
    // Member 1 is blocked from writing in thread 12, which the inbox test above shows as
    // allBlocked.
    await after('MESSAGE_NEW_FAIL', actions.newMessageRequest({ id: 12, message: 'Hi' }));
    expect(state().thread.creatingMessage.error).toMatch(/blocked/);
  });
});

describe('presence', () => {
  const PRESENCE = 'POST tessarine/v1/members/presence';
  beforeEach(() => {
    // Set before the app starts, since the interval comes with the site's settings. That is why
    // these tests start the app themselves, and a short one lets the waits below see a change
    // soon.
    app.site.db.settings._embedded.tq_settings[0]!.platform['tq-presence-interval'] = 0.01;
  });

  test('follows who is active', async () => {
    await start();
    await waitFor(() => expect(state().userPresence.onlineUsers.get('14')?.status).toBe('offline'));
    // Any request by a member makes them active at the site; the next round of presence requests
    // then has to bring it to the phone.
    await asMember(14, 'GET messages');
    await waitFor(() => expect(getUserOnlineStatus(state(), 14)).toBe(true));
  });

  test('ends with a logout during its first request', async () => {
    await start();
    // Picks the presence request that names member 30, who first appears in the inbox with the
    // message sent below.
    const held = app.site.hold(({ body }) => Array.isArray(body?.ids) && body.ids.includes(30));
    await asMember(30, 'POST messages', { recipients: [1], message: 'Hi' });
    await loadInbox();
    await held.arrived;
    app.store.dispatch(makeAction('LOGOUT_SUCCESS'));
    const asked = app.site.sent(PRESENCE).length;
    await held.release();
    await app.start();
    // The answer arrives after the logout. It may neither fill the emptied list of members nor
    // lead to another request.
    expect([state().userPresence.onlineUsers.size, app.site.sent(PRESENCE).length]).toEqual([0, asked]);
  });

  test('is not asked for again by answers that reach a closed store', async () => {
    await start();
    app.store.dispatch(storeClosed());
    await loadInbox();
    // Counted after the first load into the closed store, so that the second load alone is
    // measured.
    const asked = app.site.sent(PRESENCE).length;
    await loadInbox();
    expect(app.site.sent(PRESENCE)).toHaveLength(asked);
  });
});

// The hash sets the place: 9 with 50 goes before the first message with a higher one, such as 70,
// and after those of the site that have none. An id that is already held is not put in again.
test.each([
  ['into an empty thread', [], '50', [9]],
  ['after the site’s messages', [{ id: 1 }], '50', [1, 9]],
  ['before a later one', [{ id: 1 }, { id: 2, hash: '70' }], '50', [1, 9, 2]],
  ['as the oldest', [{ id: 2, hash: '70' }], '50', [9, 2]],
  ['at the end when nobody knows when it was sent', [{ id: 1 }, { id: 2, hash: '70' }], '', [1, 2, 9]],
  ['once only', [{ id: 9 }], '50', [9]],
])('a message is put %s', (_, held, hash, ids) => {
  expect(insertByHash<{ id: number; hash?: string }>(held, { id: 9, hash }, 'id').map(({ id }) => id)).toEqual(ids);
});

// The columns are the messages held, the site's page, those that came live since it was asked, and
// the result. The page rules from its first message on: [3, 4, 5] keeps 1 and 2 as older ones,
// while [1, 3] removes 2 and 4 from [1, 2, 3, 4].
test.each([
  ['one that was missed', [1, 2, 4], [1, 2, 3, 4], [], [1, 2, 3, 4]],
  ['one that was missed, and another that came since', [1, 2, 4], [1, 2, 3], [4], [1, 2, 3, 4]],
  ['one that it has just before it came live', [1, 2], [1, 2, 3], [3], [1, 2, 3]],
  ['the newest and an older one deleted', [1, 2, 3, 4], [1, 3], [], [1, 3]],
  ['older pages left out', [1, 2, 3, 4], [3, 4, 5], [], [1, 2, 3, 4, 5]],
  ['all deleted, but one that came since', [1, 2], [], [3], [3]],
])('the site’s newest page is the truth with %s', (_, held, page, since, ids) => {
  const messages = [held, page, since].map((some) => some.map((id) => ({ id })));
  expect(withNewestPage(messages[0]!, messages[1]!, messages[2]).map(({ id }) => id)).toEqual(ids);
});

test('a day begins at the phone’s midnight', () => {
  // Built from local time and then written as UTC, so the test holds in any time zone. Months
  // count from 0, so 4 is May.
  const at = (day: number, hour: number) => ({ id: 1, date_sent: new Date(2020, 4, day, hour, 30).toISOString() });
  // One hour apart, but over midnight, so the later message gets a label. The 23 hours in the next
  // line stay within one day and get none.
  expect(dayLabelOf(at(5, 0), at(4, 23), false)).toBe('May 5, 2020');
  expect(dayLabelOf(at(5, 23), at(5, 0), false)).toBe('');
  // Without a message before it, the first one is labelled only when the last argument is true.
  expect([false, true].map((isAll) => dayLabelOf(at(5, 9), undefined, isAll))).toEqual(['', 'May 5, 2020']);
});
