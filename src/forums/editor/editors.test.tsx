/*
 * Drives the editors of discussions and replies through the whole app against a test site. Each
 * test acts as a user would and then looks at the request sent, the site's records or the store.
 * Requests can be held or made to fail, which gives control over what happens between a press on
 * Submit and its answer. Records in `app.site.db` are live: changing one plays another person's
 * work, which the app learns of at its next request.
 */
import { CommonActions } from '@react-navigation/native';
import { uploadIdOf } from '../../../site/routes/uploads';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { answer, picked } from '@/content/composer/testing';
import { getNavigationService } from '@/navigation';
import { playPhone, pressAlert, waitForAlert } from '@/platform/testing';
import { pressFirst, pressLast, routeName, setUpForums } from '../testing';

const { app, start, open, openTopic, seedReplies } = setUpForums();
const type = async (placeholder: string, text: string) =>
  fireEvent.changeText(await screen.findByPlaceholderText(placeholder), text);
/**
 * Until a request has arrived, `.at(-1)` is undefined and reading its body throws, which makes
 * `waitFor` try again. With several requests, the latest counts.
 */
const bodyOf = (route: string) => waitFor(() => app.site.sent(route).at(-1)!.body);
/**
 * Coming back from the background makes an open editor ask for its record again.
 */
const returnToApp = () =>
  act(async () => {
    playPhone.setAppState('background');
    playPhone.setAppState('active');
  });
const NEW_TOPIC = 'POST tessarine/v1/topics';

test('a new discussion needs content, a title and a forum, and waits for its document', async () => {
  await start();
  await open('AddTopicScreen', {});
  // Each refusal must be answered before the next try, or its alert would still be there when the
  // next one is awaited.
  const refused = async (title: string) => {
    await pressLast('Submit');
    expect((await waitForAlert()).title).toBe(title);
    pressAlert('Ok');
  };
  await refused('Empty Post');
  await type('Content', 'Sown in March');
  // Two blanks count as no title. The refusals come in a fixed order: content, then title, then
  // forum.
  await type('Discussion title', '  ');
  await refused('Discussion has no title');
  await type('Discussion title', ' Leeks');
  await refused('No forum selected');
  await pressFirst(/Forum:/);
  await fireEvent.press(await screen.findByRole('radio', { name: /Vegetable beds/ }));
  // This user isn't a moderator, so the pill for the type is absent.
  expect(screen.queryByText('Normal')).toBeNull();

  // Holding the upload keeps the document unfinished for as long as the test needs to press
  // Submit.
  const upload = app.site.hold(({ method, path }) => method === 'POST' && path.includes('upload'));
  playPhone.willPickDocuments([await picked('plan.pdf')]);
  await pressFirst('Add document');
  await answer('Browse...');
  await upload.arrived;
  await pressLast('Submit');
  await upload.release();
  await waitFor(() => expect(app.types.some((name) => /(DOCUMENT|FILE).*UPLOAD.*SUCCESS/.test(name))).toBe(true));
  // The upload has ended by now, so the Submit pressed during it was dropped and not merely put
  // off.
  expect(app.site.sent(NEW_TOPIC)).toEqual([]);

  await pressLast('Submit');
  // The title goes out as typed, with its leading blank, and 201 is the forum picked in the sheet.
  // The document is sent as the id of its upload.
  expect(await bodyOf(NEW_TOPIC)).toMatchObject({
    title: ' Leeks',
    parent: 201,
    status: 'publish',
    type: 'unstick',
    topic_tags: '',
    bbp_media: [],
    bbp_documents: expect.stringMatching(/^\d+$/),
  });
  await waitFor(() => expect(routeName()).not.toBe('AddTopicScreen'));
});

test('what was begun is there again after a step back, and gone once it was cancelled', async () => {
  await start('administrator');
  // Each opening names forum 201, so a draft that holds another forum must win over it.
  const openEditor = () => open('AddTopicScreen', { forum: { id: 201 } });
  const hasClosed = () => waitFor(() => expect(screen.queryByPlaceholderText('Discussion title')).toBeNull());
  const leave = async () => {
    await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
    await hasClosed();
  };
  // The content field may have no value yet, which counts as empty.
  const shown = async () => [
    (await screen.findByPlaceholderText('Discussion title')).props.value,
    screen.getByPlaceholderText('Content').props.value ?? '',
  ];
  await openEditor();
  await type('Discussion title', 'Leeks');
  await type('Content', 'Sown in March');
  playPhone.willPickDocuments([await picked('plan.pdf')]);
  await pressFirst('Add document');
  await answer('Browse...');
  await screen.findByLabelText('Remove plan.pdf');
  // A press on the label, not on the switch itself, has to turn the e-mails on.
  await fireEvent.press(screen.getByText(/Notify me/));
  await pressLast(/Open$/);
  await fireEvent.press(await screen.findByRole('radio', { name: /Closed/ }));
  await pressFirst(/Forum:/);
  await fireEvent.press(await screen.findByRole('radio', { name: /Soil/ }));
  await leave();
  await openEditor();
  expect(await shown()).toEqual(['Leeks', expect.stringContaining('Sown in March')]);
  // Nothing was changed this time.
  await leave();
  // A visit without changes must leave the draft as it was, so it is there a third time.
  await openEditor();
  expect(await shown()).toEqual(['Leeks', expect.stringContaining('Sown in March')]);
  // The refusal keeps the editor open, so that Cancel can still be pressed. The site records the
  // request even so.
  app.site.fail(NEW_TOPIC, { status: 403 }, 1);
  await pressLast('Submit');
  // Proves that the draft brought back more than the two texts: forum 205 instead of 201, the
  // status, the switch and the document.
  expect(await bodyOf(NEW_TOPIC)).toMatchObject({
    parent: 205,
    status: 'closed',
    subscribe: true,
    bbp_documents: expect.stringMatching(/^\d+$/),
  });
  await pressLast('Cancel');
  await hasClosed();
  await openEditor();
  // Cancel has emptied the draft, so the editor starts blank.
  expect(await shown()).toEqual(['', expect.not.stringContaining('Sown')]);
});

test('a discussion is posted once, although another screen covered the editor meanwhile', async () => {
  await start();
  await open('AddTopicScreen', { forum: { id: 201 } });
  await type('Discussion title', 'Leeks');
  await type('Content', 'Sown in March');
  const held = app.site.hold(NEW_TOPIC, 1);
  await pressLast('Submit');
  await held.arrived;
  // The answer now arrives while the editor lies beneath another screen.
  await open('SettingsAboutScreen');
  await act(held.release);
  await waitFor(() => expect(app.types).toContain('NEW_TOPIC_SUCCESS'));
  await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
  // Going back uncovers the editor, which must then close by itself. The line after it rules out
  // that the covering screen was what remained.
  await waitFor(() => expect(routeName()).not.toBe('AddTopicScreen'));
  expect(routeName()).not.toBe('SettingsAboutScreen');
});

test('a reply whose editor was left goes its way: it is neither offered again nor shown in another discussion', async () => {
  const NEW_REPLY = 'POST tessarine/v1/reply';
  const goBack = async () => {
    await act(async () => getNavigationService().dispatch(CommonActions.goBack()));
    await waitFor(() => expect(screen.queryByPlaceholderText('Message')).toBeNull());
  };
  const write = () => open('NewReplyScreen', { topic: { id: 1001 } });
  const text = async () => (await screen.findByPlaceholderText('Message')).props.value ?? '';
  seedReplies(1002, ['Elsewhere']);
  await start();
  // The same path twice: first the site refuses the reply, then it accepts it. The refused text is
  // still a draft when the second round begins.
  for (const isRefused of [true, false]) {
    if (isRefused) app.site.fail(NEW_REPLY, { status: 500 }, 1);
    const held = app.site.hold(NEW_REPLY, 1);
    await write();
    await type('Message', 'Quickly');
    await pressLast('Submit');
    await held.arrived;
    await goBack();
    // The store now shows discussion 1002 while the reply to 1001 is still under way.
    await openTopic(1002);
    await screen.findByText('Elsewhere');
    await act(held.release);
    await waitFor(() => expect(app.types).toContain(isRefused ? 'NEW_REPLY_FAILURE' : 'NEW_REPLY_SUCCESS'));
    // The late answer must not touch the discussion on screen, which keeps its single reply.
    expect(app.store.getState().singleTopic).toMatchObject({ windowTopicId: 1002, replies: { size: 1 } });
    await write();
    // Refused text is offered again, because it would otherwise be lost; accepted text is not.
    expect((await text()).includes('Quickly')).toBe(isRefused);
    await goBack();
  }
  // One, not two: the refused round wrote nothing to the site.
  expect(app.site.db.replies.filter(({ content }) => content.includes('Quickly'))).toHaveLength(1);
});

test("a moderator's two pills each set their own field", async () => {
  await start('administrator');
  await open('AddTopicScreen', { forum: { id: 201 } });
  await type('Discussion title', 'Rules');
  await type('Content', 'Be kind');
  // No tag is blank, and a press on Submit doesn't end the editing on a phone.
  for (const typed of ['a', 'a,', ' ', ' ,', ',', ',x', ',x,', 'manners']) {
    // Blanks and lone commas add nothing, and `x` counts once although it is typed twice. The
    // closing `manners` has no comma after it and is sent all the same.
    await fireEvent.changeText(screen.getByLabelText('Tags'), typed);
  }
  // A pill is found by the text of its present choice. Changing the second must leave the first
  // alone, so the body is checked for both.
  for (const [pill, option] of [
    [/Open$/, /Closed/],
    [/Normal$/, /Sticky/],
  ] as const) {
    await pressLast(pill);
    await fireEvent.press(await screen.findByRole('radio', { name: option }));
  }
  await pressLast('Submit');
  expect(await bodyOf(NEW_TOPIC)).toMatchObject({
    parent: 201,
    status: 'closed',
    type: 'stick',
    topic_tags: 'a,x,manners',
  });
  await waitFor(() => expect(routeName()).not.toBe('AddTopicScreen'));
});

test('an edit starts with what others have written since, and changes nothing else that they did', async () => {
  seedReplies(1001, ['One']);
  await start('administrator');
  await openTopic(1001);
  const topic = app.site.db.topics.find(({ id }) => id === 1001)!;
  // The topic's screen has already loaded the older version, so what the editor shows can't come
  // from there.
  Object.assign(topic, { content: '<p>Newer</p>', status: 'closed', tags: ['frost'] });
  // The editor's first request fails, which leads through the view with the retry button.
  app.site.fail('GET tessarine/v1/topics/:id', { status: 500 }, 1);
  await pressLast('More');
  await pressLast('Edit');
  await pressLast(/Retry|Try Again/i);
  expect((await screen.findByPlaceholderText('Content')).props.value).toContain('Newer');
  await type('Discussion title', 'Late frost');
  // Meanwhile somebody else goes on.
  Object.assign(topic, { content: '<p>Newest</p>', status: 'publish', sticky: 'site' });
  await returnToApp();
  // `sticky: 'site'` is neither of the two types on offer, so the pill falls back to its prompt.
  // Seeing it means that the newest record has arrived.
  await screen.findByText('Select Type');
  await pressLast('Submit');
  await waitFor(() => expect(routeName()).toBe('TopicsSingleScreen'));
  // Just the title was edited. The rest must be as the others left it, including a type that the
  // pill can't express.
  expect(topic).toMatchObject({
    title: 'Late frost',
    content: expect.stringContaining('Newest'),
    status: 'publish',
    sticky: 'site',
    tags: ['frost'],
  });
});

test('an edit leaves attached what the site left out of its answer', async () => {
  await start('administrator');
  const topic = Object.assign(
    app.site.db.topics.find(({ id }) => id === 1001)!,
    { title: 'Frost &amp; beans', media: [302], documents: [3] },
  );
  const { id, title, content, forum } = topic;
  // The answer below carries the forum in embedded form and says nothing of attachments, status or
  // tags.
  const _embedded = { forum: [{ id: forum, title: { raw: 'Beds' } }] };
  app.site.fail('GET tessarine/v1/topics/:id', {
    body: { id, title: { raw: title }, content: { rendered: content }, _embedded },
  });
  await open('AddTopicScreen', { action: 'edit', topic: { id } });
  // The stored title has `&amp;`, which the field must show as a plain `&`.
  expect(await screen.findByPlaceholderText('Discussion title')).toHaveDisplayValue('Frost & beans');
  await type('Discussion title', 'Late frost');
  await pressLast('Submit');
  await waitFor(() => expect(topic.title).toBe('Late frost'));
  // What the answer left out must not be sent as empty, or saving the title would detach the
  // files.
  expect(topic).toMatchObject({ content, media: [302], documents: [3] });
});

/**
 * The raw text has the film as a bare link on its own line, the rendered one as an iframe. The
 * second address stands inside `<pre>`, where it must stay plain text.
 */
const withFilm = {
  id: 1001,
  title: { raw: 'Frost' },
  content: {
    raw: 'Look:\r\nhttps://film.example/?v=7&amp;t=9\r\n\r\n<pre>GET\r\nhttps://a.example/\r\n</pre>',
    rendered: '<p>Look:</p><iframe src="https://film.example/embed/7"></iframe><pre>GET\nhttps://a.example/\n</pre>',
  },
};
// The two routes differ in shape: a discussion comes alone, a reply in a list.
test.each([
  [
    'discussion',
    'GET tessarine/v1/topics/:id',
    withFilm,
    () => open('AddTopicScreen', { action: 'edit', topic: withFilm }),
  ],
  [
    'reply',
    'GET tessarine/v1/reply',
    [withFilm],
    () => open('NewReplyScreen', { topic: { id: 1001 }, reply: withFilm, edit: true }),
  ],
])('a film of the site is a link of its own in the editor of a %s', async (_what, route, body, openEditor) => {
  await start();
  app.site.fail(route, { body });
  await openEditor();
  const { value } = (await screen.findByPlaceholderText(/^(Content|Message)$/)).props;
  // The film's line becomes a `<div>` of its own and the line breaks around it go. Within `<pre>`
  // the breaks stay, with `\r\n` turned into `\n`.
  expect(value).toBe('Look:<div>https://film.example/?v=7&amp;t=9</div><pre>GET\nhttps://a.example/\n</pre>');
});

test("a reply leaves the discussion's tags and the subscription as they are by now", async () => {
  seedReplies(1001, ['One']);
  await start();
  await openTopic(1001);
  const topic = app.site.db.topics.find(({ id }) => id === 1001)!;
  Object.assign(topic, { tags: ['frost'], subscribers: [1] });
  await pressFirst('Reply');
  // Waits until the editor has the tags of that moment, so that `beans`, added next, is unknown to
  // it.
  await screen.findByRole('button', { name: 'frost' });
  await type('Message', 'Two');
  topic.tags = ['frost', 'beans'];
  await pressLast('Submit');
  await screen.findByText('Two');
  // Sending the editor's older list would have removed `beans`, and sending the untouched switch
  // could have ended the subscription.
  expect(topic).toMatchObject({ tags: ['frost', 'beans'], subscribers: [1] });
});

test('an edited reply keeps its place and attachments, also through a refusal', async () => {
  const [first, second] = seedReplies(1001, ['One', 'Two']);
  // The reply gets a parent and files straight in the site's records, so that an edit of its text
  // has something to lose.
  Object.assign(second!, { author: 1, replyTo: first!.id, media: [302, 303], documents: [3] });
  await start();
  await openTopic(1001);
  await pressLast(/^More: /);
  await pressLast('Edit');
  expect((await screen.findByPlaceholderText('Message')).props.value).toContain('Two');
  await type('Message', 'Three');
  app.site.fail('PATCH tessarine/v1/reply/:id', { status: 403, message: 'Too late.' }, 1);
  await pressLast('Submit');
  // The refusal has to be in the store before the second Submit, which comes from the same open
  // editor.
  await waitFor(() => expect(app.store.getState().singleTopic.newReplyErrorMessageCode).toBe('Too late.'));
  await pressLast('Submit');
  await screen.findByText('Three');
  // The latest request is the repeated one. Files travel as upload ids joined by commas, hence the
  // mapping from the records' own ids.
  expect(await bodyOf('PATCH tessarine/v1/reply/:id')).toMatchObject({
    reply_to: first!.id,
    bbp_media: [302, 303].map(uploadIdOf).join(),
    bbp_documents: String(uploadIdOf(3)),
  });
});

test("a reply from elsewhere is handed to its opener, and leaves no page behind for the topic's screen", async () => {
  // With sixteen answers present, the new one falls on the second page.
  seedReplies(
    1001,
    Array.from({ length: 16 }, (_, at) => `Answer ${at}`),
  );
  const onActionComplete = jest.fn();
  await start();
  await open('NewReplyScreen', { topic: { id: 1001 }, onActionComplete });
  await type('Message', 'Quickly');
  await pressLast('Submit');
  await waitFor(() => expect(app.store.getState().singleTopic.lastLoadedReplyPage).toBe(2));
  // One call with one argument: the opener gets the new reply exactly once.
  expect(onActionComplete.mock.calls).toMatchObject([[{ id: app.site.db.replies.at(-1)!.id }]]);
  await openTopic(1001);
  // The first answer shows that the topic's screen begins with the first page and doesn't go on
  // from page 2, which the reply had loaded.
  await screen.findByText('Answer 0');
});
