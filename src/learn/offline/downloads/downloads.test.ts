/*
 * Runs course downloads from the queue to the stored files, against a test site whose answers can
 * be made to fail, stall or change. The tests share `app` and `learner`: they log in, change the
 * site's data or set a fault, start a download or a check for changes, and wait for a status
 * before they look at requests, database rows and files. A fault has to be set before the request
 * it is meant for. Where a download must be caught midway, it is first stalled in its video. The
 * first group needs no download, and checks how addresses and blocks are read.
 */
import { readFileSync } from 'node:fs';
import { waitFor } from '@testing-library/react-native';
import { setUpApp } from '@/app/testing';
import { thumbnailOf } from '@/content/players/thumbnails';
import { escapeHtml } from '@/lib/escape';
import * as files from '@/platform/files';
import { documentDirectory, getFileInfo, readBytes } from '@/platform/files';
import { deleteAllFiles } from '@/platform/files/index.fake';
import { isIos } from '@/platform/os';
import { playPhone, pressAlert, shownAlert, waitForAlert } from '@/platform/testing';
import * as transfer from '@/platform/transfer';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { configChanged } from '@/store/config';
import { documentFilename } from '@/ui/sharing/fileTypes';
import { findSiteFile } from '@/ui/sharing/siteFiles';
import { block } from '../../../../site/data/blocks';
import { getSqliteQuery } from '../queries/SqliteQuery';
import { learndash, learnerOf, pond, skipRetryDelays, storedFiles } from '../testing';
import { downloadParamsFromBlocks, getUrlsFromContent } from './assets';
import { getDownloadManager } from './DownloadManager';
import { temporaryFileOf } from './files';
import { findLocalAsset } from './localAssets';
import { assetExtensionFromUrl } from './paths';

const app = setUpApp();
const learner = learnerOf(app);

const lessonRoute = `GET ${learndash}/lessons/:id`;
const changesRoute = 'GET tessarine-app/v1/meta/last-changed/course';
/**
 * Compares the whole address, so the same path with a query, such as
 * `/pictures/garden.mp4?id=555&w=640`, is neither hit by a fault set with this nor counted.
 */
const isVideo = ({ url }: { url: string }) => url === '/pictures/garden.mp4';
const onSite = (path: string) => app.site.url + path;
/**
 * Gives the site's own record and no copy: what a test assigns to it is what the site answers from
 * then on.
 */
const courseOnSite = (id = pond.course) => app.site.db.courses.find((course) => course.id === id)!;
const pictures = (...urls: string[]) => urls.map((src) => block('core/image', { data: { src } }));
/**
 * Downloads are told from the app's other traffic by their `range` header, which they send even
 * from the first byte, as `bytes=0-`.
 */
const fetched = () => app.site.requests.filter(({ headers }) => headers.range).map(({ url }) => url);
const children = () => [
  ...(getDownloadManager().state.childDownloads.get(learner.parentId(pond.course))?.values() ?? []),
];
/** A request and its answer, by which time whatever the app wanted to start has arrived too. */
const roundTrip = () => fetch(onSite('/handbook/'));
/**
 * The date lies five seconds ahead, so that the change counts as later than a download that has
 * only just ended.
 */
const changeLesson = (text: string) =>
  Object.assign(courseOnSite().lessons[0]!, { text, modified: new Date(Date.now() + 5000).toISOString() });

/** Leaves the download in the middle of its video. */
async function stallInVideo() {
  // The fault holds for one request. The next one for the video gets a proper answer, so a test
  // can let the download go on from here.
  app.site.fail(isVideo, 'half an answer', 1);
  await learner.queue();
  // Until the course record has been read there is no child for the video, and `temporaryFileOf`
  // has nothing to work on. `waitFor` takes that error as "not yet" and tries again. Once the size
  // is above zero, a part of the file is held that a later request can continue.
  await waitFor(async () => {
    const video = children().find(({ url }) => url === onSite('/pictures/garden.mp4'))!;
    expect((await getFileInfo(temporaryFileOf(video))).size).toBeGreaterThan(0);
  });
}

/**
 * The status comes first, as the video lies in its temporary file until it is stored. Comparing
 * all bytes with the site's own file also catches a continued download that was joined at the
 * wrong place, which a look at the size could miss.
 */
async function expectWholeVideo() {
  await learner.reach('Complete');
  const copy = await readBytes((await findLocalAsset(onSite('/pictures/garden.mp4')))!);
  expect(Buffer.from(copy).equals(readFileSync('site/pictures/garden.mp4'))).toBe(true);
}

describe('what a record names', () => {
  // The query is dropped before the name is taken, or `?token=a/b` would give `b`. A Vimeo address
  // has no extension and gets `.mp4`, but the word "vimeo" in a file name changes nothing. An
  // address that ends in a slash leaves no name, and becomes `file`.
  test.each([
    ['https://a.example/b.png?ver=2', 'b.png'],
    ['https://a.example/film.mp4?token=a/b', 'film.mp4'],
    ['https://vimeo.com/123456', '123456.mp4'],
    ['https://a.example/vimeo-logo.png', 'vimeo-logo.png'],
    ['https://a.example/page/', 'file'],
  ])('%s is saved as %s', (url, name) => expect(assetExtensionFromUrl(url)).toBe(name));

  test('addresses in a text come once, whole and without the marks around them', () => {
    const text =
      'See https://a.example/x_(1).pdf, <a href="https://b.example/?a=1&amp;b=2">b</a> or https://a.example/x_(1).pdf.';
    // The pattern takes a closed pair of brackets as a unit, so `(1)` stays, while the comma and
    // the full stop after `.pdf` can't be the last character and fall away. `&amp;` becomes `&`,
    // and the repeated address is dropped by the set.
    const found = ['https://a.example/x_(1).pdf', 'https://b.example/?a=1&b=2'];
    expect(getUrlsFromContent(text)).toEqual(found);
    // Some sites send their markup as entities.
    expect(getUrlsFromContent(escapeHtml(text))).toEqual(found);
  });

  test('blocks give their files, one level deep', () => {
    const of = (type: string, data: unknown, more = {}) => ({ type: `core/${type}`, data, ...more });
    // The empty `data` matters: a block without any is dropped before its `group_blocks` are
    // looked at.
    const group = (...blocks: object[]) => of('group', {}, { group_blocks: blocks });
    const blocks = [
      of('columns', [
        [of('audio', { src: 'a' })],
        [of('cover', { url: 'b' }), group(of('image', { src: 'too deep' }))],
      ]),
      group(of('file', { file_url: 'c', url: 'no' }), of('image', undefined)),
      of('gallery', { url: ['d', ''] }),
      of('gallery', { url: 'no list' }),
      of('embed', { src: 'https://youtu.be/abcdefghijk' }),
      of('embed', { src: 'https://vimeo.com/1' }),
      null,
    ];
    // `a` and `b` come from the two columns, which are flattened into one list. The group inside
    // the second column isn't opened again, so its picture is left out. The file block gives
    // `file_url` and not `url`, the empty string and the text in place of a list give nothing, and
    // of the two embeds only the Vimeo one counts.
    expect(downloadParamsFromBlocks(blocks).map(({ url }) => url)).toEqual(['a', 'b', 'c', 'd', 'https://vimeo.com/1']);
  });
});

describe('a download', () => {
  beforeEach(() => learner.openLoggedIn());

  // The course record names its details, its lessons and then its own files, and what a lesson
  // names is queued behind all of these. That is why the topics come after the pictures of the
  // course, and the files of the lessons and topics after the topics.
  test('fetches breadth first, each file once, and leaves the files where viewers look for them', async () => {
    await learner.download();
    // The replacement cuts a record's address down to what follows `/v1/`, and takes a folder of
    // the form `/name-123-wide` out of a file's address, so that the list holds just the parts
    // that matter here.
    expect(fetched().map((url) => url.replace(/.*\/v1\/|\/\w+-\d+-wide/, ''))).toEqual([
      'courses/3009?_embed=true',
      'courses/3009/details?course_quiz=true',
      'lessons/4035?_embed=true',
      'lessons/4038?_embed=true',
      'lessons/4039?_embed=true',
      '/pictures.png?width=400',
      '/pictures.png?width=800',
      '/course-files/pond-plan.pdf',
      '/handbook/',
      '/pictures/face-13.png',
      '/pictures/face-13.png?width=100',
      'topics/4036?_embed=true',
      'topics/4037?_embed=true',
      '/course-files/digging-list-M%C3%A4rz.pdf',
      '/pictures/greenhouse-4.png?width=800',
      expect.stringMatching(/^\/pictures\/garden.mp4\?id=555&w=640$/),
      '/pictures/garden.mp4',
      '/course-files/liner-sizes.pdf',
      '/pictures/field-2.png?width=600',
      '/pictures/jar-3.png?width=600',
    ]);
    await expectWholeVideo();
    expect(await findSiteFile({ url: onSite('/course-files/pond-plan.pdf'), name: 'pond-plan.pdf' })).toBeDefined();
    expect(await findLocalAsset('https://vimeo.com/555')).toMatch(/\/555\.mp4$/);
    expect((await getFileInfo(thumbnailOf('https://vimeo.com/555')!)).size).toBeGreaterThan(0);
    // Temporary files must not outlive the download: those of records are deleted once their
    // content is in the database, and those of assets are moved to their place.
    expect(storedFiles().filter((name) => /download$|json$/.test(name))).toEqual([]);
  });

  test('brings files with other letters than English ones, which a pressed link finds, and without a scheme', async () => {
    const url = onSite('/course-files/Gartengröße.pdf');
    const withoutScheme = onSite('/pictures/jar-1.png?width=20').replace('http:', '');
    Object.assign(courseOnSite(), { materials: `<a href="${url}">Plan</a>`, blocks: pictures(withoutScheme) });
    await learner.download();
    // `URL` writes `ö` and `ß` as percent codes, so the pressed address differs from the one in
    // the materials, under which the file was fetched. The check below makes sure that the two
    // really differ, as the test would prove nothing otherwise.
    const pressed = new URL(url).href;
    expect(pressed).not.toBe(url);
    expect(await findSiteFile({ url: pressed, name: documentFilename(pressed)! })).toBeDefined();
    expect(await findLocalAsset(withoutScheme)).toBeDefined();
  });

  test('keeps the certificate for its viewer, whatever the site calls it', async () => {
    await learner.download(3011);
    expect(await findSiteFile({ url: onSite('/certificates/3011'), name: 'certificate-3011.pdf' })).toBeDefined();

    const certificate = { link: onSite('/certificates/3011?again'), filename: '../../../out.pdf' };
    // This answer stands in for the whole course record and has just an id, without which saving
    // would fail, and a certificate. The other fields are missing, and the download must still
    // complete. The slashes of `../../../out.pdf` turn into underscores, so the name can't lead
    // out of the `shared` folder.
    app.site.fail(`GET ${learndash}/courses/:id`, { body: { id: pond.course, certificate } });
    await learner.download();
    expect(await findSiteFile({ url: certificate.link, name: '.._.._.._out.pdf' })).toContain(
      `${documentDirectory}shared/`,
    );
  });

  test('keeps files of one name apart, fetches from the web only, and gives the token to the site only', async () => {
    const elsewhere = onSite('/pictures/jar-1.png').replace('127.0.0.1', 'localhost');
    courseOnSite().blocks = pictures(onSite('/pictures/jar-1.png'), elsewhere, 'file:///etc/passwd');
    await learner.download();
    expect(await findLocalAsset(elsewhere)).not.toBe(await findLocalAsset(onSite('/pictures/jar-1.png')));
    // The requests come in the order of the blocks: the site's own picture with the token, then
    // the foreign one without.
    expect(app.site.sent('/pictures/jar-1.png').map(({ headers }) => 'accesstoken' in headers)).toEqual([true, false]);
    expect(children().filter(({ url }) => !url.startsWith('http'))).toEqual([]);
  });

  test('goes on without a missing picture, and without a video that its service keeps', async () => {
    skipRetryDelays();
    // Without Vimeo settings `fetchChild` throws `settings_missing` for as long as the app hasn't
    // started, so the end of the initialisation is announced as well.
    app.store.dispatch(configChanged({ ...app.store.getState().config, vimeo: undefined }));
    app.store.dispatch(makeAction(ActionTypes.APP_INITIALISATION_FINISHED));
    app.site.fail('/pictures/greenhouse-4.png', { status: 404 });
    await learner.download();
    expect(app.site.sent('/pictures/greenhouse-4.png')).toHaveLength(3);
    expect(await findLocalAsset(onSite('/pictures/greenhouse-4.png?width=800'))).toBeUndefined();
    // On an array `toMatchObject` compares the length too. The video is thus the one child that
    // isn't complete, and the picture with the 404 doesn't count as failed, though it has no local
    // copy.
    expect(children().filter(({ status }) => status !== 'Complete')).toMatchObject([
      { url: 'https://vimeo.com/555', status: 'Failed' },
    ]);
  });

  test('asks once more where a video is when no answer comes', async () => {
    // The real timer is taken before the spy is in place, or `hurrying` would call itself.
    const { setTimeout: real } = globalThis;
    // The first timer of 30,000 ms, the time that `unlessStopped` grants an answer, runs out after
    // 50 ms. By the next one the list is empty and the full delay applies, so the second question
    // isn't cut short. Delays of 5000 ms run at once.
    const patience = [50];
    const hurrying = (run: () => void, delay?: number) =>
      real(run, delay === 30_000 ? (patience.pop() ?? delay) : delay === 5000 ? 0 : delay);
    jest.spyOn(globalThis, 'setTimeout').mockImplementation(hurrying as typeof real);
    const isQuestion = ({ url }: { url: string }) => url.includes('/oembed.json');
    const unanswered = app.site.hold(isQuestion, 1);
    await learner.download();
    expect(await findLocalAsset('https://vimeo.com/555')).toBeDefined();
    expect(app.site.sent(isQuestion)).toHaveLength(2);
    await unanswered.release();
  });

  // The three troubles end in different places: a 500 is thrown by `fetchChild` as a
  // `DownloadError`, while the other two arrive with a good status and fail when the record is
  // read or found to be no object.
  test.each([{ status: 500 }, 'broken JSON', { body: null }] as const)(
    'fails with the third %j for a lesson, and can be started again',
    async (trouble) => {
      skipRetryDelays();
      app.site.fail(lessonRoute, trouble, 3);
      await learner.queue();
      await learner.reach('Failed');
      await waitFor(async () => expect(await getSqliteQuery().fetchDownloads()).toHaveLength(1));
      // A record starts at byte 0 on each try, as `fetchChild` deletes its temporary file first.
      // Text of the record from before and after a change would not fit together.
      expect(app.site.sent(lessonRoute).map(({ headers }) => headers.range)).toEqual(Array(3).fill('bytes=0-'));
      // The fault was set for three requests and is used up, so this start gets true answers.
      await learner.download();
    },
  );

  test('is cancelled with all its rows, records and files, and the next course has its turn', async () => {
    await stallInVideo();
    await learner.queue(3003);
    // One course is fetched at a time, so the second waits while the first is stalled. It can
    // complete further down only if the removal frees its place.
    expect(learner.status(3003)).toBe('Pending');
    await learner.remove();
    await learner.reach('Complete', 3003);
    await learner.remove(3003);
    const query = getSqliteQuery();
    const owner = learner.owner();
    const left = [
      query.fetchDownloads(),
      query.fetchCourses(owner),
      query.getLessonsOfCourse(owner, pond.course),
      query.loadTopicsOfLesson(owner, pond.plan),
    ];
    // Rows of all four queries and the stored files are put into one list, so that a single
    // leftover of any kind makes the test fail and shows up by itself.
    expect([...(await Promise.all(left)).flat(), ...storedFiles()]).toEqual([]);
  });

  test('shares a file with another course until both are deleted', async () => {
    const url = onSite('/pictures/greenhouse-4.png?width=800');
    courseOnSite(3003).blocks = pictures(url);
    await learner.download();
    await learner.download(3003);
    expect(app.site.sent('/pictures/greenhouse-4.png')).toHaveLength(1);
    // Opening the app anew between the downloads and the removals makes sure that the use of the
    // file by two courses is known from storage, and not just in memory.
    await learner.open();
    await learner.remove(3003);
    expect(await findLocalAsset(url)).toBeDefined();
    await learner.remove();
    expect(storedFiles()).toEqual([]);
  });

  test('pauses without a network, however often, and goes on where the file ends', async () => {
    await stallInVideo();
    for (const _ of [1, 2, 3]) {
      learner.connect('none');
      expect(learner.status()).toBe('Paused');
      // The held request is awaited before the network goes again, so that each round breaks off a
      // request that is under way. It never gets its answer, and the part of the file from before
      // must survive all three rounds.
      const held = app.site.hold(isVideo, 1);
      learner.connect();
      await held.arrived;
    }
    learner.connect('none');
    learner.connect();
    await expectWholeVideo();
    // A start other than 0 shows that the last request continued the file. `bytes=0-` would mean
    // that the part already held was thrown away.
    expect(app.site.sent(isVideo).at(-1)?.headers.range).toMatch(/^bytes=[1-9]\d*-$/);
  });

  test('is handed to the system when an iPhone leaves the app, and runs on undisturbed on Android', async () => {
    await stallInVideo();
    const letAppSleep = jest.spyOn(transfer, 'letAppSleep');
    playPhone.setAppState('background');
    if (isIos) await expectWholeVideo();
    else await roundTrip();
    // On iOS a second request takes over from the stalled one and brings the rest. On Android the
    // first stays the only one, and the round trip above gives a needless second one time to show
    // itself.
    expect(app.site.sent(isVideo)).toHaveLength(isIos ? 2 : 1);
    // Not between two files, or the next one would never begin.
    await waitFor(() => expect(letAppSleep).toHaveBeenCalledTimes(isIos ? 1 : 0));
  });

  test('stops for another member, who sees none of it, and goes on for its own', async () => {
    await stallInVideo();
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await app.logIn(app.site.logins.administrator);
    await learner.open();
    const before = fetched().length;
    await roundTrip();
    // Both the status and the local copy belong to a member: for the administrator the course has
    // no download, and the video counts as not there, though a part of the course is on the phone.
    expect([learner.status(), await findLocalAsset('https://vimeo.com/555')]).toEqual([undefined, undefined]);
    expect(fetched()).toHaveLength(before);

    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await app.logIn();
    await expectWholeVideo();
  });

  test('asks once about mobile data: "Yes" starts it', async () => {
    learner.connect('cellular');
    await learner.queue();
    // The second course is queued while the question is still open. It must not ask again, and the
    // one "Yes" has to start both.
    await learner.queue(3003);
    expect((await waitForAlert()).title).toBe('Downloading Using Data');
    expect(fetched()).toEqual([]);
    pressAlert('Yes');
    await learner.reach('Complete', 3003);
    expect(shownAlert()).toBeUndefined();
  });

  test('waits for Wi-Fi after "No": across a restart, a return to the app and a retry', async () => {
    learner.connect('cellular');
    await learner.queue();
    pressAlert('No');
    await learner.open('cellular');
    playPhone.setAppState('background');
    playPhone.setAppState('active');
    await roundTrip();
    expect([fetched(), shownAlert()]).toEqual([[], undefined]);

    app.site.fail(lessonRoute, { status: 500 }, 1);
    learner.connect();
    // The failed attempt has to be noted before the network changes. Then a retry is due, and the
    // check below proves that it isn't made over mobile data: the lesson has still been asked for
    // once.
    await waitFor(() => expect(children().some(({ attempts }) => attempts)).toBe(true));
    learner.connect('cellular');
    await roundTrip();
    expect([learner.status(), app.site.sent(lessonRoute).length]).toEqual(['Paused', 1]);
    learner.connect();
    await learner.reach('Complete');
  });
});

describe('after hours away', () => {
  const lesson = async () => (await getSqliteQuery().getLesson(learner.owner(), pond.plan)).content?.rendered;
  const renewal = 'POST tessarine-app/auth/v2/jwt/access-token';

  beforeEach(async () => {
    await learner.openLoggedIn();
    await learner.download();
    const { now } = Date;
    // The clock jumps 7,200,000 ms, or two hours, after the download, so that the access token
    // needs renewal. `now` was taken before the spy, which would otherwise call itself.
    // `changeLesson` reads the same clock, so its date lies two hours and five seconds ahead.
    jest.spyOn(Date, 'now').mockImplementation(() => now() + 7_200_000);
  });

  test('an update brings what the site has for the member', async () => {
    changeLesson('Dig deeper.');
    await getDownloadManager().checkForUpdates();
    await waitFor(async () => expect(await lesson()).toBe('Dig deeper.'));
    await learner.reach('Complete');
  });

  test('the copy stays good while the site gives no new token, and is what the member reads', async () => {
    skipRetryDelays();
    const copy = await lesson();
    // No count is given, so the renewal fails for the rest of the test.
    app.site.fail(renewal, { status: 502 });
    changeLesson('Dig deeper.');
    await getDownloadManager().checkForUpdates();
    await learner.reach('Complete');
    const opened = await learner.ask((selector) => selector.getLesson(pond.plan));
    expect([await lesson(), opened.content?.rendered, opened.has_content_access]).toEqual([copy, copy, true]);
  });
});

test('a lesson that is corrected while its course downloads comes with the next look for changes', async () => {
  await learner.openLoggedIn();
  // What is held is the answer and not the request, so it has the old text although the lesson
  // changes before it is let go.
  const held = app.site.holdAnswer(lessonRoute, 1);
  await learner.queue();
  await held.arrived;
  changeLesson('Dig deeper.');
  const { now } = Date;
  // On this clock the lesson is asked for at 0 s, changed at 5 s and stored after 10 s. An app
  // that looked for changes since the end of its download would miss this one, so the time must be
  // taken from before the request. Without the jump the change would lie after both, and the test
  // could not tell them apart.
  jest.spyOn(Date, 'now').mockImplementation(() => now() + 10_000);
  await held.release();
  await learner.reach('Complete');
  await getDownloadManager().checkForUpdates();
  await learner.reach('Complete');
  expect((await getSqliteQuery().getLesson(learner.owner(), pond.plan)).content?.rendered).toBe('Dig deeper.');
});

describe('a course is complete only with its files', () => {
  const video = () => findLocalAsset(onSite('/pictures/garden.mp4'));
  beforeEach(() => learner.openLoggedIn());

  test('those that are gone after a restore from a backup are fetched again', async () => {
    await learner.download();
    const before = storedFiles().toSorted();
    // Just the files go. The database still lists the course as downloaded, so the app has to
    // notice by itself that they are missing.
    deleteAllFiles();
    await learner.open();
    await app.start();
    expect((await waitForAlert()).title).toBe('Updates Available');
    await learner.reach('Complete');
    await waitFor(() => expect(storedFiles().toSorted()).toEqual(before));
  });

  test('one that had no answer comes with the next look for changes, without a word', async () => {
    skipRetryDelays();
    const mend = app.site.fail(isVideo, 'dropped connection');
    await learner.download();
    expect(await video()).toBeUndefined();
    mend();
    await getDownloadManager().checkForUpdates();
    await learner.reach('Complete');
    expect([Boolean(await video()), shownAlert()]).toEqual([true, undefined]);
  });

  test('a full phone says so, and keeps none of them', async () => {
    // The connection drops as in the test before, where the course still completed. The full
    // storage alone makes the difference: here the download fails, with an alert, and what had
    // arrived is deleted.
    const full = jest.spyOn(files, 'isStorageFull').mockResolvedValue(true);
    const mend = app.site.fail(isVideo, 'dropped connection');
    await learner.queue();
    expect(await waitForAlert()).toMatchObject({
      title: 'Storage Full',
      message: expect.stringContaining('A pond in one weekend'),
    });
    await learner.reach('Failed');
    // The poster of a film is on its way beside it.
    await waitFor(() => expect(storedFiles()).toEqual([]));
    full.mockRestore();
    mend();
    await learner.download();
    expect(await video()).toBeDefined();
  });
});

describe('the check for changes', () => {
  beforeEach(async () => {
    await learner.openLoggedIn();
    await learner.download();
  });

  test('fetches a changed lesson alone, and says so', async () => {
    const before = fetched().length;
    await getDownloadManager().checkForUpdates();
    expect([learner.status(), shownAlert()]).toEqual(['Complete', undefined]);
    expect(app.site.sent(changesRoute)[0]?.headers).not.toHaveProperty('accesstoken');

    changeLesson('Dig deeper.');
    await learner.open();
    expect(await waitForAlert()).toMatchObject({
      title: 'Updates Available',
      message: expect.stringContaining('in A pond in one weekend.'),
    });
    await learner.reach('Complete');
    // The course and its details are fetched again along with the lesson, but no other lesson and
    // no file, since the list has to match in length too.
    expect(fetched().slice(before)).toEqual([
      expect.stringContaining('courses/3009?'),
      expect.stringContaining('courses/3009/details'),
      expect.stringContaining('lessons/4035'),
    ]);
    expect((await getSqliteQuery().getLesson(learner.owner(), pond.plan)).content?.rendered).toBe('Dig deeper.');
  });

  test('brings a new lesson with its topics and files before it calls the course complete', async () => {
    const url = onSite('/pictures/jar-7.png?width=20');
    const modified = new Date(Date.now() + 5000).toISOString();
    const topic = { id: 4998, title: 'Fish?', text: '', blocks: pictures(url), modified };
    courseOnSite().lessons.push({ id: 4999, title: 'A year later', text: 'Look.', topics: [topic], modified });
    await getDownloadManager().checkForUpdates();
    await learner.reach('Complete');
    // Without a network the answers below can come only from what was stored. They check three
    // places that must agree on the new lesson: the course tree, the sections of the course, and
    // the topics of the lesson.
    learner.connect('none');
    const { lessons } = await learner.ask((selector) => selector.getCourseDetails(pond.course));
    expect(lessons?.at(-1)).toMatchObject({ id: 4999, topics: [{ id: 4998 }] });
    const { lessons: sections } = await learner.ask((selector) => selector.getSingleCourse(pond.course));
    expect(sections?.at(-1)?.lessons_list).toContain(4999);
    const [opened] = await learner.ask((selector) => selector.loadTopicsOfLesson(4999, pond.course));
    expect([opened?.id, Boolean(await findLocalAsset(url))]).toEqual([4998, true]);
  });

  test('brings the changes only once the site has the progress that was made offline', async () => {
    learner.connect('none');
    await learner.completeTopic(pond.liner);
    Object.assign(courseOnSite().lessons[0]!.topics[0]!, { modified: new Date(Date.now() + 5000).toISOString() });
    const before = fetched().length;
    // While the site has yet to take in the completed topic, its records would still call it open.
    // Fetching them now could overwrite the learner's progress, so nothing may be fetched until
    // this request is released.
    const held = app.site.hold(`POST ${learndash}/topics/:id/complete`, 1);
    learner.connect();
    await held.arrived;
    await getDownloadManager().checkForUpdates();
    await roundTrip();
    expect(fetched()).toHaveLength(before);
    await held.release();
    await waitFor(() => expect(fetched().at(-1)).toContain('topics/4036'));
    await learner.reach('Complete');
    expect((await getSqliteQuery().getSingleTopic(learner.owner(), pond.liner)).completed).toBe(true);
  });

  test('does not wait for a step that has no answer, and keeps it', async () => {
    learner.connect('none');
    await learner.completeTopic(pond.liner);
    // The site never accepts the step in this test, so waiting for it would block updates for
    // good. The progress survives because `completeCourseDetailsDownload` applies the unsent steps
    // again on top of the details it has just saved.
    app.site.fail(`POST ${learndash}/topics/:id/complete`, { page: 502 });
    changeLesson('Dig deeper.');
    learner.connect();
    await getDownloadManager().checkForUpdates();
    const plan = () => getSqliteQuery().getLesson(learner.owner(), pond.plan);
    await waitFor(async () => expect((await plan()).content?.rendered).toBe('Dig deeper.'));
    await learner.reach('Complete');
    expect((await getSqliteQuery().getSingleTopic(learner.owner(), pond.liner)).completed).toBe(true);
    learner.connect('none');
  });

  test('fetches anew what another member has downloaded since, and so took over', async () => {
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await app.logIn(app.site.logins.administrator);
    await learner.download();
    app.store.dispatch(makeAction(ActionTypes.LOGOUT));
    await app.logIn();
    const films = app.site.sent(isVideo).length;
    const held = async () => {
      const query = getSqliteQuery();
      const owner = learner.owner();
      const [course, tree] = [query.getSingleCourse(owner, pond.course), query.getCourseDetails(owner, pond.course)];
      return [
        await course,
        await tree,
        await query.getLesson(owner, pond.plan),
        await query.getSingleTopic(owner, pond.liner),
      ];
    };
    // The four records are looked up for the first member, whose rows the other member's download
    // took over. They come back by a new fetch, while the count of video requests stays the same:
    // the file itself is still on the phone and is used again.
    await waitFor(async () => expect(await held()).not.toContain(null));
    await learner.reach('Complete');
    expect(app.site.sent(isVideo)).toHaveLength(films);
  });

  test('leaves the course complete when a changed lesson fails, and tries that again without a word', async () => {
    skipRetryDelays();
    changeLesson('Dig deeper.');
    // Three failures use up the tries for the lesson. The course was complete before and stays so
    // with the old text, instead of failing as a first download would.
    app.site.fail(lessonRoute, { status: 500 }, 3);
    await getDownloadManager().checkForUpdates();
    expect((await waitForAlert()).title).toBe('Updates Available');
    pressAlert('OK');
    await learner.reach('Complete');
    const plan = async () => (await getSqliteQuery().getLesson(learner.owner(), pond.plan)).content?.rendered;
    expect(await plan()).not.toBe('Dig deeper.');

    // By now the site names the lesson no more.
    courseOnSite().lessons[0]!.modified = new Date(0).toISOString();
    // With its date set back to 1970 the lesson is no longer among the site's changes. The new
    // text can arrive only if the phone itself remembers that this lesson is still owed.
    await learner.open();
    await getDownloadManager().checkForUpdates();
    await waitFor(async () => expect(await plan()).toBe('Dig deeper.'));
    await learner.reach('Complete');
    expect(shownAlert()).toBeUndefined();
  });

  test.each([
    ['fails', 'dropped connection'],
    [
      'names kinds without an address',
      { body: { child_updated: [{ id: 1, type: 'quiz' }, { type: 'lesson' }, null] } },
    ],
  ] as const)('lets a waiting download go on when it %s', async (_, trouble) => {
    // The check runs when the network returns, ahead of the waiting course. An error, or entries
    // of an unknown type, without an id or `null`, must neither hold up that course nor touch the
    // one that is complete.
    app.site.fail(changesRoute, trouble);
    learner.connect('none');
    await learner.queue(3003);
    learner.connect();
    await learner.reach('Complete', 3003);
    expect([learner.status(), shownAlert()]).toEqual(['Complete', undefined]);
  });
});
