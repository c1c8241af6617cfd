import { startSite, type Site } from '../../site/server';
import { getApi, type SiteApiClient } from './index';

let site: Site;
beforeAll(async () => {
  site = await startSite();
});
afterAll(() => site.stop());

type Ask = (api: SiteApiClient) => { promise: Promise<unknown> };
const answered = (ask: Ask, body: unknown) => {
  site.fail(() => true, { body }, 1);
  return ask(getApi({ server_url: site.url })).promise;
};

const forum: Ask = (api) => api.fetchForum(null, { forumId: 1 });
const forums: Ask = (api) => api.fetchForums();

const cleaned: [what: string, ask: Ask, sent: unknown, read: unknown][] = [
  ['a record', forum, { id: 1, sub_forums: [null] }, { id: 1, sub_forums: [] }],
  [
    'a list, however deep',
    forums,
    [{ id: 1, _embedded: { group: [false, { id: 2, admins: [7, { id: 3 }, 'x', null] }] } }],
    [{ id: 1, _embedded: { group: [{ id: 2, admins: [{ id: 3 }] }] } }],
  ],
  ['the sign-up form', (api) => api.getSignupFields(), [{ id: 'a', options: [null] }], [{ id: 'a', options: [] }]],
  ['a row that names no type', (api) => api.createAlbum({}), { medias: [null, {}] }, { medias: [{}] }],
];
test.each(cleaned)('entries that are no records are dropped from %s', async (_what, ask, sent, read) => {
  expect(await answered(ask, sent)).toEqual(read);
});

const course: Ask = (api) => api.getSingleCourse(1);
const asPhpSendsIt: [what: string, ask: Ask, sent: unknown, read: unknown][] = [
  ['absent records', forum, { id: 1, featured_media: [], _embedded: null }, { id: 1 }],
  ['absent lists and texts', forum, { id: 1, sub_forums: false, link: false }, { id: 1 }],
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
  expect(await answered(ask, sent)).toEqual(read);
});

test('replies to replies end where a phone could not follow', async () => {
  const thread = JSON.parse('{"id":1,"sub_forums":['.repeat(400) + ']}'.repeat(400));
  let levels = 0;
  for (let reply: any = await answered(forum, thread); reply; [reply] = reply.sub_forums) levels += 1;
  expect(levels).toBe(76);
});

test('records that are keyed by an id stay records', async () => {
  const thread = { id: 1, recipients: { 0: { user_id: 0, name: 'Guest' }, 2: { user_id: 2, name: 'Mara' } } };
  expect(await answered((api) => api.fetchThread(1), thread)).toEqual(thread);
});

test('lists of other values, and those whose positions count, stay whole', async () => {
  const body = {
    id: 0,
    group: null,
    ids: [0, 1],
    answers: [null, 'b', false],
    rows: [['a'], null],
    content: ['text', { type: 'link' }],
    quiz_resume_activity: { data: { answers: [null, { value: 1 }] } },
  };
  expect(await answered(forum, body)).toEqual(body);
});

const withoutId: [what: string, ask: Ask, sent: unknown][] = [
  ['a record', forum, {}],
  ['an entry of a list', forums, [{ id: 1 }, { id: null }]],
  ['a record in `data`', (api) => api.subscribeForum(null, 1), { success: true }],
];
test.each(withoutId)('%s without an id fails the request', async (_what, ask, sent) => {
  await expect(answered(ask, sent)).rejects.toMatch(/^API response validation error/);
});

test('an error record that comes with status 200 in place of a record fails with the words of the site', async () => {
  const refusal = { code: 'closed', message: 'The forum is closed.' };
  await expect(answered(forum, refusal)).rejects.toEqual(refusal);
});
