/*
 * Tells the app which reasons a report can have, and takes reports about posts, media, groups,
 * members and other items. A report passes the checks on its type, its reason, the item and
 * earlier reports before anything is written. The kinds table drives this: it gives the list to
 * search and the name under which the answer embeds the item. What is pushed to db.reports is what
 * hasReported reads, both here and for other code that imports it.
 */
import type { Db } from '../data/index.ts';
import { showMember } from './members.ts';
import { find, Refusal, signedIn, toggled, type Eyes, type Routes } from '../server/route.ts';

/**
 * The order matters, as the first entry is offered as the default option. Each holds its value,
 * name, description and where it is shown.
 */
const categories = [
  [1, 'Spam', 'Advertising, or the same thing again and again.', 'content_members'],
  [2, 'Unkind', 'Insults, threats or harassment.', 'content_members'],
  [3, 'Misleading', 'Advice that could harm people, animals or plants.', 'content'],
  [4, 'Fake account', 'Pretends to be somebody else.', 'members'],
  ['other', 'Other', '', 'content_members'],
] as const;

/** Each kind of item: where its records lie, and under which name the answer embeds it. */
const kinds: Record<string, [rows: (db: Db) => { id: number; reportedBy?: number[] }[], embeddedAs: string]> = {
  activity: [(db) => db.activity, 'activity'],
  activity_comment: [(db) => db.activity, 'activity'],
  forum: [(db) => db.forums, 'forum'],
  forum_topic: [(db) => db.topics, 'topic'],
  forum_reply: [(db) => db.replies, 'reply'],
  media: [(db) => db.media, 'media'],
  video: [(db) => db.media, 'video'],
  document: [(db) => db.documents, 'document'],
  groups: [(db) => db.groups, 'group'],
  comment: [(db) => db.comments, 'comment'],
  user_report: [(db) => db.members, 'user'],
};

/**
 * The type counts along with the id, so a record reported as media is not yet reported as video,
 * though both lie in db.media. Without a viewer nothing matches, since stored reports carry a
 * member's id.
 */
export const hasReported = ({ db, viewer }: Eyes, type: string, id: number) =>
  db.reports.some((report) => report.member === viewer?.id && report.type === type && report.item === id);

export const reports: Routes = {
  'GET tessarine/v1/moderation/report': () => [
    {
      name: 'report_category',
      label: 'Why are you reporting this?',
      options: categories.map(([value, name, description, show_when], at) => ({
        name,
        description,
        value,
        is_default_option: at === 0,
        show_when,
      })),
    },
  ],
  'POST tessarine/v1/moderation/report': (call) => {
    const { db, body } = call;
    const { item_type: type, report_category: category, note = '' } = body;
    const member = signedIn(call).id;
    const kind = kinds[type];
    if (!kind) throw new Refusal(400, 'rest_invalid_param', 'Invalid parameter(s): item_type');
    // Values are compared as text, so both 1 and "1" are accepted for the first category. The
    // category "other" explains nothing by itself and therefore needs a note.
    if (!categories.some(([value]) => String(value) === String(category)) || (category === 'other' && !note)) {
      throw new Refusal(400, 'bp_rest_invalid_report', 'Please say why you are reporting this.');
    }
    const [rows, embeddedAs] = kind;
    // From here on the id comes from the record found, not from the body, because hasReported
    // compares ids strictly.
    const item = find(rows(db), body.item_id, type);
    if (hasReported(call, type, item.id)) {
      throw new Refusal(400, 'bp_rest_already_reported', 'You have already reported this.');
    }
    db.reports.push({ member, type, item: item.id, category, note });
    // Records that have no reportedBy list are left without one; an empty list does count as
    // present and is updated.
    item.reportedBy &&= toggled(item.reportedBy, member, true);

    const marked = (id: number) => [{ id, can_report: true, reported: true }];
    // A media item or video can belong to an activity, which is then marked as reported in the
    // answer too. For other types, or without an activity, this is falsy and adds no key.
    const post = ['media', 'video'].includes(type) && find(db.media, item.id, type).activity;
    return {
      id: item.id,
      item_id: item.id,
      item_type: type,
      hide_sitewide: false,
      _embedded: {
        ...(post && { activity: marked(post) }),
        [embeddedAs]:
          type === 'user_report'
            ? [{ ...showMember(find(db.members, item.id, 'member'), call), user_reported: true }]
            : marked(item.id),
      },
    };
  },
};
