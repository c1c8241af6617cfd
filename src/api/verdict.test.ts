/*
 * Checks the verdict of isRefused on failures that come through the real client from a test site,
 * not on objects made by hand. One site is started for the whole file and shared by the rows. Each
 * row makes it answer posts with one kind of trouble, sends the three completions, and compares
 * what isRefused says of each failure with the verdict in the table.
 */
import { startSite, type Site, type Trouble } from '../../site/server';
import { getApi, isRefused } from './index';

let site: Site;
beforeAll(async () => {
  site = await startSite();
});
afterAll(() => site.stop());

/**
 * The two results of isRefused by name: true ends the matter, false means that the completion is
 * kept and sent again.
 */
const refused = true;
const unanswered = false;

/**
 * The status alone doesn't decide, so some rows differ in the code only: 404 with rest_no_route is
 * unanswered, while 404 with learndash_json_lesson_invalid_id is refused. The reverse holds for
 * wp_die, which is unanswered with 500 but refused with 403.
 */
const answers: [what: string, answer: Trouble, verdict: boolean][] = [
  ['a lost connection', 'dropped connection', unanswered],
  ['half an answer’s JSON', 'broken JSON', unanswered],
  ['a fault of the site', { status: 500, code: 'internal_server_error' }, unanswered],
  ['a database that is away', { status: 500, code: 'wp_die' }, unanswered],
  ['its page about that', 'HTML page', unanswered],
  ['a site that is being updated', { status: 503 }, unanswered],
  ['a gateway', { page: 502 }, unanswered],
  ['too many requests', { status: 429 }, unanswered],
  ['the login page of a hotel', { page: 200 }, unanswered],
  ['a page that forbids', { page: 403 }, unanswered],
  ['a page for what is missing', { page: 404 }, unanswered],
  ['a site whose courses are switched off', { status: 404, code: 'rest_no_route' }, unanswered],
  ['a session that has ended', { status: 401, code: 'rest_not_logged_in' }, unanswered],
  ['a guest’s answer', { status: 401, code: 'rest_forbidden' }, unanswered],
  ['JSON that is no record', { body: false }, unanswered],
  ['a course that the member has not joined', { status: 403, code: 'learndash_json_no_access' }, refused],
  ['a step before it that is open', { status: 400, code: 'learndash_json_lesson_topics_not_completed' }, refused],
  ['a step that is gone', { status: 404, code: 'learndash_json_lesson_invalid_id' }, refused],
  ['more than the web server takes', { page: 413 }, refused],
  ['an error of its own that names no status', { status: 500, code: 'learndash_json_no_progress' }, refused],
  ['a link that has expired', { status: 403, code: 'wp_die' }, refused],
  ['a refusal with status 200', { body: { code: 'no_attempts', message: 'No attempts are left.' } }, refused],
];

test.each(answers)('%s', async (_, answer, verdict) => {
  const mend = site.fail(({ method }) => method === 'POST', answer);
  const api = getApi({ server_url: site.url });
  const sent = [
    api.completeLesson(1, 2, 'complete'),
    api.completeTopic(1, 2, 3, 'complete'),
    api.completeQuiz(1, {}, {}),
  ];
  // A request that goes through gives 'done', which equals neither verdict, so a row can't pass
  // without a failure. The row with status 200 therefore also needs the client to reject that
  // body.
  const verdicts = await Promise.all(sent.map((one) => one.then(() => 'done').catch(isRefused)));
  // The 3 has to follow the number of requests in the list above.
  expect(verdicts).toEqual(Array(3).fill(verdict));
  mend();
});
