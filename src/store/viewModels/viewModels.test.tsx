/*
 * Feeds small hand-written records to the view model builders and compares the result with what a
 * screen should show, from lessons and quizzes through members, groups and forums to posts and
 * documents. Most records share one id and carry just the fields under test, so the tests also
 * show that the remaining gaps do no harm. Press handlers are checked through mock functions, and
 * the invitation's text by rendering it. The filters of custom code are state shared between
 * tests, so a test that sets one resets it at its end.
 */
import { render, screen } from '@testing-library/react-native';
import { getExternalCodeSetup, resetExternalCodeSetup } from '@/hooks';
import { t } from '@/i18n';
import type { Group, Lesson, LearnTopic, MemberRecord, QuizRecord, ForumTopic } from '@/api/records';
import {
  _topicToViewModel,
  assignmentToViewModel,
  blogToViewModel,
  commentToViewModel,
  documentToViewModel,
  forumToViewModel,
  groupInviteDescription,
  groupInviteToViewModel,
  groupToViewModel,
  learnTopicToViewModel,
  lessonToViewModel,
  memberToViewModel,
  memberTypeLabel,
  photoToViewModel,
  quizToViewModel,
  replyToViewModel,
  requestToViewModel,
  topicToViewModel,
} from './index';

/**
 * The expected dates, such as "Sep 4, 1986", are written for this language.
 */
const config = { language: 'en_US' };
/**
 * Comes back inside expected texts such as "Lesson 12" and "lesson-12".
 */
const id = 12;

// Each builder gets the least that its record may hold; an invitation and a request also need to
// say whom they concern.
test('a record with nothing but an id has no gaps', () => {
  const models = [
    quizToViewModel({ id }),
    _topicToViewModel({ id }),
    lessonToViewModel({ id }),
    learnTopicToViewModel({ id }),
    assignmentToViewModel({ id }, config),
    memberToViewModel({ id }),
    groupToViewModel(t, { id }),
    groupInviteToViewModel({ config })({ id, user_id: 2, group_id: 3 }),
    requestToViewModel({ id, user_id: 2 }),
    forumToViewModel({ id }, { t }),
    topicToViewModel({ id }, { t }),
    replyToViewModel({ id }),
    commentToViewModel({ id }, config),
    blogToViewModel({ id }, config),
    documentToViewModel({ id, type: 'folder' }),
    photoToViewModel({ id }),
  ];
  // Turning the models into text also reads their getters, so fields worked out late are covered
  // as well. Handlers and properties that are `undefined` drop out of the text.
  const texts = JSON.stringify(models);
  // Looks for gaps that were built into a text, such as a name joined from a missing field. The
  // year 1970 would betray a missing date that was read as zero.
  expect(texts).not.toMatch(/undefined|NaN|Invalid|1970/);
});

describe('learning', () => {
  const lesson = (fields: Partial<Lesson>) => lessonToViewModel({ id, ...fields });

  // One finished topic of three gives 33.3 percent. Without topics the lesson's own state decides:
  // 100 when completed, otherwise 0. The comparison is approximate because a third has no exact
  // value.
  test.each([
    [[{ id: 1, completed: true }, { id: 2 }, { id: 3 }], false, 100 / 3],
    [[], true, 100],
    [undefined, false, 0],
  ])('with topics %j, completed %p, a lesson is done to %d percent', (topics, completed, percent) => {
    expect(lesson({ topics, completed } as Partial<Lesson>).progression).toBeCloseTo(percent);
  });

  // The same five minutes are asked for until `completed` is set, so the duration alone does not
  // switch the timer on.
  test('an open lesson may ask for time, a completed one does not', () => {
    const timed: Partial<Lesson> = { has_course_access: true, duration: { min: 5 } };
    expect(lesson(timed)).toMatchObject({ requireTimer: true, timerRequiredTime: 5 });
    expect(lesson({ ...timed, completed: true }).requireTimer).toBe(false);
  });

  // Blocks may arrive as a list or as JSON text of that list, and both must lead to the same kind
  // of id, made from the page, the block's type and its position. Text that cannot be parsed
  // yields no blocks instead of an error.
  test.each([
    ['a list', [{ type: 'core/verse' }], [expect.stringContaining('pageId:lesson-12, blockType:core/verse-0,')]],
    ['its JSON text', '[{"type":"core/verse"}]', [expect.stringContaining('pageId:lesson-12, ')]],
    ['a broken text', '[{"type":', []],
  ])('content blocks come as %s', (_form, content_native, ids) => {
    expect(lesson({ content_native }).contentNative.map(({ generatedId }) => generatedId)).toEqual(ids);
  });

  // A limit of 0 means no limit, and a number sent as text is not accepted either; both come out
  // as `undefined`. The cast is there to get the text past the type.
  test.each([
    [300, 300],
    [0, undefined],
    ['300' as unknown as number, undefined],
  ])('a time limit of %p', (_timeLimit, timeLimit) => {
    expect(quizToViewModel({ id, settings: { _timeLimit } }).timeLimit).toBe(timeLimit);
  });

  // The saved data plays two parts: as a whole it is the set of saved answers, and its `items`
  // tell whether the questions were shuffled and in which order, here 3 before 1.
  test('a quiz goes on where it was left', () => {
    const data = { items: { randomQuestions: true, randomOrder: [3, 1] }, q1: 'a' };
    const quiz: QuizRecord = { id, title: 'Plants &amp; soil', quiz_resume_activity: { data } };
    expect(quizToViewModel(quiz)).toMatchObject({
      title: 'Plants & soil',
      quizSavedAnswers: data,
      quizSavedQuestionRandom: true,
      quizSavedQuestionOrder: [3, 1],
    });
  });

  // The record brings no settings, yet the controls of the video are expected to be on. The
  // author's picture is found although it comes under the size 48 alone.
  test('a topic plays its video and shows its author', () => {
    const topic: LearnTopic = {
      id,
      video: 'https://vimeo.com/76979871',
      _embedded: { author: [{ name: 'Zo&euml;', avatar_urls: { '48': 'zoe.png' } }] },
    };
    const { video, author, settings } = _topicToViewModel(topic);
    expect(video).toMatchObject({ provider: 'vimeo' });
    expect(author).toEqual({ name: 'Zoë', avatar: 'zoe.png' });
    expect(settings.video?.show_controls).toBe(true);
  });

  // A filter receives the model and the record, and what it returns is what the screen gets.
  test('custom code has the last word on lessons', () => {
    const hooks = getExternalCodeSetup().lessonSingleScreenApi;
    hooks.setLessonViewModelFilter((model, { id: recordId }) => ({ ...model, title: `Lesson ${recordId}` }));
    expect(lesson({}).title).toBe('Lesson 12');
    // Also on what is only worked out when it is read.
    hooks.setLessonViewModelFilter((model) => Object.assign(model, { content: 'Ours', contentNative: [] }));
    // `Object.assign` throws on a property that has just a getter, so this also proves that such
    // fields were made writable before the filter ran.
    expect(lesson({})).toMatchObject({ content: 'Ours', contentNative: [] });
    // Leaves no filter behind that would put "Ours" into lessons built later.
    resetExternalCodeSetup();
  });
});

describe('members and groups', () => {
  // The full picture has fewer sources than the small one: size 96 and a lone thumb fill
  // `avatarUrl`, while `avatarFull` stays empty.
  test.each([
    [{ avatar_urls: { thumb: 't', full: 'f' } }, 't', 'f'],
    [{ avatar_urls: { thumb: '', '96': 's' } }, 's', ''],
    [{ avatar: { thumb: 't' } }, 't', ''],
  ])('the best picture of %j', (member, avatarUrl, avatarFull) => {
    expect(memberToViewModel({ id, ...member })).toMatchObject({ avatarUrl, avatarFull });
  });

  // Covers a named and a numeric entity. In the second record the blank profile name also has to
  // give way to `name`.
  test('names are decoded, also from right to left', () => {
    expect(memberToViewModel({ id, profile_name: 'Ada &amp; Co' }).fullname).toBe('Ada & Co');
    expect(memberToViewModel({ id, profile_name: '', name: 'ليلى &#8211; حسن' }).fullname).toBe('ليلى – حسن');
  });

  const typed = (label_colors?: object) => ({ student: { labels: { singular_name: 'Student' }, label_colors } });
  // Colours that come with the type `default` are ignored, even though '#fff' is given. The custom
  // row spells the background with a hyphen, which is read when the spelling with an underscore is
  // missing.
  test.each([
    [undefined, 'Member', null, null],
    [typed({ color_type: 'default', color: '#fff' }), 'Student', null, null],
    [typed({ color_type: 'custom', color: '#fff', 'background-color': '#123' }), 'Student', '#123', '#fff'],
    [typed(), 'Student', undefined, undefined],
  ])('%j is labelled "%s"', (types, type, labelBgColor, labelColor) => {
    expect(memberTypeLabel(types)).toEqual({ type, labelBgColor, labelColor });
  });

  test('a tap opens the profile, but not the one that is already open', () => {
    const open = jest.fn();
    const member: MemberRecord = { id, link: 'https://club.example/ada' };
    // Current member on the own profile: the press returns before it reaches the handler.
    memberToViewModel(member, open, true, true).onClick();
    expect(open).not.toHaveBeenCalled();
    // The same member elsewhere, for instance in a list, does open, and the whole record goes
    // along.
    memberToViewModel(member, open, true).onClick();
    // By id, just `{ id }` is handed over, and the closing `true` asks to skip the cache.
    memberToViewModel(member, open, false, false, true).onClick();
    expect(open.mock.calls).toEqual([
      [undefined, member],
      [undefined, { id }, {}, true],
    ]);
  });

  // Creator, admin and singular plural role together describe a group with one organizer; the rows
  // below change one part at a time.
  const group: Group = { id, is_admin: true, creator_id: 7, role: 'Organizer', plural_role: 'Organizer' };
  // `plural_role` decides between one organizer and several: 'Organizers' keeps the member an
  // author but not the solo one. The text '7' has to match the number 7.
  test.each<[Partial<Group>, number | string | undefined, boolean, boolean]>([
    [{}, '7', true, true],
    [{ plural_role: 'Organizers' }, 7, true, false],
    [{}, 8, false, false],
    [{ creator_id: undefined }, undefined, false, false],
  ])('%j seen by member %p', (fields, member, isAuthor, isSoloOrganizer) => {
    expect(groupToViewModel(t, { ...group, ...fields }, member)).toMatchObject({ isAuthor, isSoloOrganizer });
  });

  // The first 120 characters end inside "gardeners"; the word is kept whole and "and friends" is
  // dropped.
  test('a group tells who the member is in it and what it is about', () => {
    const description = { raw: `${'green thumbs '.repeat(9)}gardeners and friends` };
    const model = groupToViewModel(t, { ...group, name: 'Bread &amp;amp; Roses', description });
    // With neither a type label nor a list of types in the record, the type falls back to the
    // translated word for a group.
    expect(model).toMatchObject({ title: 'Bread & Roses', roleLabel: "You're an Organizer", type: 'Group' });
    expect(model.shortContent).toBe(`${'green thumbs '.repeat(9)}gardeners...`);
    // The article follows the role's first letter: "an" before Organizer, "a" before Moderator.
    expect(groupToViewModel(t, { ...group, role: 'Moderator' }).roleLabel).toBe("You're a Moderator");
    expect(model.getGroup(({ _embedded }) => _embedded!.forum![0]!.id, 0)).toBe(0);
  });

  // The time carries no zone, and 20:30 is expected to appear as 8:30 PM, unshifted.
  test('an invitation says who, when and at what time, as far as it knows', async () => {
    const invite = {
      id,
      user_id: 2,
      group_id: 3,
      date_modified: '2026-09-04T20:30:00',
      _embedded: { inviter: [{ id: 1, name: 'Ada' }] },
    };
    const known = groupInviteToViewModel({ config })(invite);
    await render(groupInviteDescription(known, t, {}));
    expect(screen.getByText('Invited by Ada on Sep 4, 2026 at 8:30 PM')).toBeTruthy();
    // Without an inviter's name the sentence shrinks to the date and time, leaving no "Invited by"
    // with a blank after it.
    await screen.rerender(groupInviteDescription({ ...known, inviterName: '' }, t, {}));
    expect(screen.getByText('Sep 4, 2026 at 8:30 PM')).toBeTruthy();
  });
});

describe('forums', () => {
  // Counts arrive as texts. A missing count and one that is no number both parse to `NaN`, which
  // becomes 0 and takes the plural.
  test.each([
    ['1', '1 Reply'],
    ['2', '2 Replies'],
    [undefined, '0 Replies'],
    ['abc', '0 Replies'],
  ])('%p replies', (total_reply_count, replyCount) => {
    // Forum and topic are both checked because each has its own translation key for replies.
    expect(forumToViewModel({ id, total_reply_count }, { t }).replyCount).toBe(replyCount);
    expect(topicToViewModel({ id, total_reply_count }, { t }).replyCount).toBe(replyCount);
  });

  // An already subscribed forum must call the unsubscribing action, with the very record it was
  // built from. The empty sub-forum shows the defaults: id '0', a blank title and '_' for unknown
  // counts.
  test('a forum offers what is left to do', () => {
    const forumActions = { subscribeForum: jest.fn(), unsubscribeForum: jest.fn(), navigateToForum: jest.fn() };
    const forum = { id, action_states: { subscribed: true }, sub_forums: [{ id: 5, title: 'Bulbs' }, {}] };
    const model = forumToViewModel(forum, { t, forumActions });
    model.subscribe();
    expect(forumActions.unsubscribeForum).toHaveBeenCalledWith(forum);
    expect(model.subForums).toMatchObject([
      { id: 5, title: 'Bulbs', replyCount: '_', topicCount: '_' },
      { id: '0', title: '' },
    ]);
    model.subForums[0]?.onClick();
    expect(forumActions.navigateToForum).toHaveBeenCalledWith(5);
  });

  // The properties must be absent and not merely `undefined`, so that a screen can test for them.
  // An empty `topicActions` is enough to add `toSingle`.
  test('a topic has only the actions that its list gives', () => {
    expect(topicToViewModel({ id }, { t })).not.toHaveProperty('subscribe');
    expect(topicToViewModel({ id }, { t })).not.toHaveProperty('navigateToProfile');
    const toUserBasedOnSettings = jest.fn();
    const user = { id: 3, profile_name: 'Ada' };
    const model = topicToViewModel({ id, _embedded: { user: [user] } }, { t, toUserBasedOnSettings, topicActions: {} });
    expect(model).toHaveProperty('toSingle');
    model.navigateToProfile?.();
    // The embedded user is passed on as it came, not the author part of the model; the first
    // argument, the tab, stays open.
    expect(toUserBasedOnSettings).toHaveBeenCalledWith(undefined, user);
  });

  // A copy with equal fields keeps the hash, so a new object alone does not count as a change; a
  // voice count going from 1 to 2 does.
  test('any change of a topic changes its hash', () => {
    const topic: ForumTopic = { id, voice_count: 1 };
    const hashOf = (record: ForumTopic) => topicToViewModel(record, { t }).hash;
    expect(hashOf(topic)).toBe(hashOf({ ...topic }));
    expect(hashOf(topic)).not.toBe(hashOf({ ...topic, voice_count: 2 }));
  });
});

describe('blog, comments and media', () => {
  // `featured_media` is set in both cases, so the embedded record decides. An error record has no
  // `source_url`: the featured image becomes the icon, whereas the cover image stays an empty
  // text.
  test('a post shows its picture, or an icon where the picture is missing or hidden', () => {
    const picture = { uri: 'https://club.example/a.jpg' };
    const withMedia = (media: object) =>
      blogToViewModel({ id, featured_media: 4, _embedded: { 'wp:featuredmedia': [media] } }, config);
    expect(withMedia({ source_url: picture.uri })).toMatchObject({ featuredImage: picture, coverImage: picture });
    const icon = { fontIconName: 'article', weight: 300 };
    expect(withMedia({ code: 'rest_forbidden' })).toMatchObject({ featuredImage: icon, coverImage: '' });
  });

  // The blank `fullname` is passed over and `display_name` wins over both 'ada' and 'x'. A comment
  // goes by `author_name` instead, even with the same embedded author. Posts shorten the month,
  // assignments write it out.
  test('the author is called as in the community', () => {
    const author = [{ name: 'ada', member_rest: { fullname: '', display_name: 'Ada &amp; Co' } }];
    const post = { id, author_name: 'x', date_gmt: '1986-09-04T20:30:00', _embedded: { author } };
    expect(blogToViewModel(post, config)).toMatchObject({ authorName: 'Ada & Co', date: 'Sep 4, 1986' });
    expect(assignmentToViewModel(post, config)).toMatchObject({ authorName: 'Ada & Co', date: 'September 4, 1986' });
    expect(commentToViewModel(post, config).authorName).toBe('x');
  });

  // The plain `author` field supplies the id; without it the id is 0.
  test('a comment knows its author without embedded records', () => {
    expect(commentToViewModel({ id, author: 9 }, config).userId).toBe(9);
    expect(commentToViewModel({ id }, config).userId).toBe(0);
  });

  // March 7 is written as 07. The folder's id is expected under two names, `parent` and
  // `folderId`.
  test('the day of a document has two digits', () => {
    const document = documentToViewModel({ id, type: 'document', date_created: '2023-03-07 10:00:00', folder_id: 2 });
    expect(document).toMatchObject({ dateCreatedFormatted: 'Mar 07, 2023', parent: 2, folderId: 2 });
  });
});
