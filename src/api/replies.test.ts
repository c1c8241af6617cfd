/*
 * Runs the API client against a local site and checks what becomes of the JSON the site answers
 * with. Most tests walk a table whose rows give a title, a request and the body to send, some also
 * the value to expect; `answered` puts the two ends together. All tests share one site, so a reply
 * is set up and its request awaited before the next one is set up.
 */
import { startSite, type Site } from '../../site/server';
import { getApi, type SiteApiClient } from './index';

let site: Site;
beforeAll(async () => {
  site = await startSite();
});
afterAll(() => site.stop());

/**
 * Only a recipe for the request: calling it sends the request, so it must not be called before the
 * site knows its answer.
 */
type Ask = (api: SiteApiClient) => { promise: Promise<unknown> };
const answered = (ask: Ask, body: unknown) => {
  // The predicate takes whatever request comes, so one helper serves every endpoint.
  site.fail(() => true, { body }, 1);
  return ask(getApi({ server_url: site.url })).promise;
};

const forum: Ask = (api) => api.fetchForum(null, { forumId: 1 });
const forums: Ask = (api) => api.fetchForums();

/**
 * The rows nest on purpose: of `[7, { id: 3 }, 'x', null]`, three levels down, only `{ id: 3 }`
 * stays. In the last row a column is itself a list and survives as one, while the block inside it
 * is still read by its type, which turns '2' into 2.
 */
const cleaned: [what: string, ask: Ask, sent: unknown, read: unknown][] = [
  ['a record', forum, { id: 1, sub_forums: [null] }, { id: 1, sub_forums: [] }],
  [
    'a list, however deep',
    forums,
    [{ id: 1, _embedded: { group: [false, { id: 2, admins: [7, { id: 3 }, 'x', null] }] } }],
    [{ id: 1, _embedded: { group: [{ id: 2, admins: [{ id: 3 }] }] } }],
  ],
  ['the sign-up form', (api) => api.getSignupFields(), [{ code: 'a', options: [null] }], [{ code: 'a', options: [] }]],
  [
    'the blocks in a column',
    (api) => api.getAppPageData(1),
    { id: 1, content: [{ type: 'core/columns', data: [[null, { type: 'core/group', style: { columns: '2' } }]] }] },
    { id: 1, content: [{ type: 'core/columns', data: [[{ type: 'core/group', style: { columns: 2 } }]] }] },
  ],
];
test.each(cleaned)('entries that are no records are dropped from %s', async (_what, ask, sent, read) => {
  expect(await answered(ask, sent)).toEqual(read);
});

const course: Ask = (api) => api.getSingleCourse(1);
/**
 * PHP writes an empty array as `[]` even where a record belongs, and an array with a gap in its
 * keys as an object. So `{ 0: '5', 2: '6' }` has to become `[5, 6]`, closing the gap. '0' needs
 * care among the switches, since JavaScript takes that text for true.
 */
const asPhpSendsIt: [what: string, ask: Ask, sent: unknown, read: unknown][] = [
  ['absent records', forum, { id: 1, featured_media: [], _embedded: null }, { id: 1 }],
  ['absent lists and texts', forum, { id: 1, sub_forums: false, link: false }, { id: 1 }],
  [
    'lists that are 0',
    forums,
    [
      { id: 1, sub_forums: '0' },
      { id: 2, sub_forums: 0 },
    ],
    [{ id: 1 }, { id: 2 }],
  ],
  [
    'lists that lost an entry',
    forums,
    { 0: { id: 1, sub_forums: { 2: { id: 7 } } } },
    [{ id: 1, sub_forums: [{ id: 7 }] }],
  ],
  [
    'numbers as texts',
    course,
    { id: '9', group: '3', categories: ['5', '6'] },
    { id: 9, group: 3, categories: [5, 6] },
  ],
  ['texts as numbers', forum, { id: 1, short_content: 42 }, { id: 1, short_content: '42' }],
  [
    'a list of numbers as texts that lost an entry',
    course,
    { id: 1, categories: { 0: '5', 2: '6' } },
    { id: 1, categories: [5, 6] },
  ],
  [
    'switches as texts and numbers',
    course,
    { id: 1, completed: '0', is_closed: '', can_comment: 0, can_enroll: 1, purchasable: '1' },
    { id: 1, completed: false, is_closed: false, can_comment: false, can_enroll: true, purchasable: true },
  ],
  [
    'absent tabs',
    (api) => api.activitiesDetails(),
    { nav: { all: null, groups: { title: 'Groups' } } },
    { nav: { groups: { title: 'Groups' } } },
  ],
  [
    'choices as a list',
    (api) => api.activitiesDetails(),
    { privacy: [{ value: 'public', text: 'Public' }] },
    { privacy: { public: 'Public' } },
  ],
];
test.each(asPhpSendsIt)('%s are read as the app expects them', async (_what, ask, sent, read) => {
  // `toEqual` takes a field that is undefined for one that is missing, so either way of leaving
  // out an absent value passes.
  expect(await answered(ask, sent)).toEqual(read);
});

/**
 * Borrows names such as `id`, `completed` and `sub_forums`, with values that would be changed in a
 * typed record. Tidying by name alone, without regard to the type, would show here.
 */
const customers = {
  size: 12,
  topics: null,
  beds: { 1: { id: '1', title: '' }, 2: { id: '2', completed: 1 } },
  sub_forums: [null, { group: [], link: false }],
};
const toTheLetter: [what: string, ask: Ask, sent: unknown][] = [
  ['a field that its record’s type doesn’t name', course, { id: 1, ...customers }],
  ['all below one', forum, { id: 1, plot: customers }],
  [
    'the attributes of a customer’s block',
    (api) => api.getAppPageData(1),
    { id: 1, content: [{ type: 'garden/plot', data: { ...customers, quick_links: null, media_text: [7] } }] },
  ],
  [
    'what a customer’s block has in place of attributes',
    (api) => api.getAppPageData(1),
    {
      id: 1,
      content: [
        { type: 'garden/beds', data: customers.beds },
        { type: 'garden/rows', data: [{ id: '1', completed: 1 }, null] },
      ],
    },
  ],
  ['a reply without a type', (api) => api.getProfileDetails(), customers],
];
test.each(toTheLetter)('%s comes through as it was sent', async (_what, ask, sent) => {
  // Stricter than `toEqual`: even a key added with the value undefined fails.
  expect(await answered(ask, sent)).toStrictEqual(sent);
});

test('a course without seats is not one that says nothing of them', async () => {
  expect(await answered(course, { id: 1, course_status: { is_seats_available: '' } })).toEqual({
    id: 1,
    course_status: { is_seats_available: false },
  });
  // The empty list stays here, unlike the one sent for `featured_media` above, which is dropped.
  expect(await answered(course, { id: 1, course_status: [] })).toEqual({ id: 1, course_status: [] });
});

test('replies to replies end where a phone could not follow', async () => {
  const thread = JSON.parse('{"id":1,"comments":['.repeat(400) + ']}'.repeat(400));
  const { data }: any = await answered((api) => api.fetchActivityFull(1), thread);
  let levels = 0;
  // The last reply that is kept must still have a list in `comments`, as taking the first entry of
  // undefined would throw. Its empty list ends the loop.
  for (let reply = data; reply; [reply] = reply.comments) levels += 1;
  // Counts the outermost record too, so 75 levels of replies remain below it of the 399 sent.
  expect(levels).toBe(76);
});

// By shape alone this is a list with a gap, like `sub_forums: { 2: { id: 7 } }` above, which does
// become a list. The type decides, and the key 0 counts like the others.
test('records that are keyed by an id stay records', async () => {
  const thread = { id: 1, recipients: { 0: { user_id: 0, name: 'Guest' }, 2: { user_id: 2, name: 'Mara' } } };
  expect(await answered((api) => api.fetchThread(1), thread)).toEqual(thread);
});

// Dropping the null would move `{ solved: true }` from the second place to the first, and closing
// the gap in `sentItems` would move 'b' from 2 to 1.
test('entries stay in their places where these count', async () => {
  const main = { reviewBox: [null, { solved: true }], nextQuestion: null };
  const quiz = { id: 1, quiz_resume_activity: { data: { main } } };
  expect(await answered((api) => api.getQuiz(1), quiz)).toEqual(quiz);
  const gaps = { isCorrect: false, sentItems: { 0: 'a', 2: 'b' }, sentItemsCorrect: { 0: true, 2: false } };
  expect(await answered((api) => api.checkAnswer(1, 1, '', {}, 1), gaps)).toMatchObject({ data: gaps });
});

/**
 * One bad entry fails the whole list, although the entry before it is good.
 */
const withoutId: [what: string, ask: Ask, sent: unknown][] = [
  ['a record', forum, {}],
  ['an entry of a list', forums, [{ id: 1 }, { id: null }]],
  ['a record in `data`', (api) => api.subscribeForum(null, 1), { success: true }],
];
test.each(withoutId)('%s without an id fails the request', async (_what, ask, sent) => {
  // The rejection is a plain string, not an `Error`, which is why `toMatch` can read it directly.
  await expect(answered(ask, sent)).rejects.toMatch(/^API response validation error/);
});

const doneAnyway: [what: string, ask: Ask][] = [
  ['a deleted comment', (api) => api.deleteComment(1)],
  [
    'a comment deleted from an assignment',
    (api) => api.deleteAssignmenComment({ lesson_topic_id: 1, assignment_id: 2, comment_id: 3 }),
  ],
  ['a deleted assignment', (api) => api.deleteAssignment(1, 2)],
  ['a registered phone', (api) => api.registerDevice(null, {})],
];
test.each(doneAnyway)('%s may be answered with nothing, but not with a refusal', async (_what, ask) => {
  // Three ways to say nothing reach the caller as one value, undefined.
  for (const nothing of [[], null, '']) expect(await answered(ask, nothing)).toBeUndefined();
  const refusal = { code: 'closed', message: 'Not today.' };
  await expect(answered(ask, refusal)).rejects.toEqual(refusal);
});

// The body has no id either, but a refusal is thrown as it was sent, so that its message isn't
// lost in a validation error.
test('an error record that comes with status 200 in place of a record fails with the words of the site', async () => {
  const refusal = { code: 'closed', message: 'The forum is closed.' };
  await expect(answered(forum, refusal)).rejects.toEqual(refusal);
});
