/*
 * Keeps forums, topics and replies in the arrays of call.db and answers each route with JSON
 * shaped for whoever is asking. Listings run in one order: filter, sort, cut to a page, and only
 * then turn that page's rows into JSON with the show functions. Creating and editing share
 * writeTopic and writeReply, which throw on empty input before assigning anything to the record.
 * Counts, last activity, thread depth and permissions are not stored but worked out on each call,
 * so moving a reply or hiding a topic needs no further bookkeeping.
 */
import { address, type Db, type Member } from '../data/index.ts';
import { noAttachments, type Attachments, type Forum, type ForumReply, type Topic } from '../data/forums.ts';
import { now } from '../data/time.ts';
import { showGroup } from './groups.ts';
import { showAttachments, takeAttachments } from './media.ts';
import { embedMember } from './members.ts';
import { notify } from './notices.ts';
import { wideScene } from './pictures.ts';
import {
  find,
  isOn,
  listOf,
  matches,
  nextId,
  ordered,
  paged,
  Refusal,
  signedIn,
  toggled,
  type Call,
  type Eyes,
  type Routes,
} from '../server/route.ts';
import { excerpt, plainText, rendered } from '../server/text.ts';

/**
 * Every role but 'subscriber' moderates, so a role newly added to the data would gain these rights
 * at once. A guest is undefined and gives false.
 */
const isModerator = (member: Member | undefined) => Boolean(member && member.role !== 'subscriber');
/**
 * Closed topics can still be read. Spam, trash and any other status drop out of the lists and
 * counts that use this test.
 */
const isShown = ({ status }: { status: string }) => status === 'publish' || status === 'closed';
/**
 * A guest's id is undefined here and equals no author, so the replies of a private topic stay
 * hidden from guests.
 */
const seesReplies = (topic: Topic, viewer: Member | undefined) =>
  !topic.isPrivate || isModerator(viewer) || viewer?.id === topic.author;
/**
 * Dates are compared as strings, so they must all share one format that sorts by time. The
 * fallback is also the starting value: an empty list returns it, and the result is never earlier
 * than it.
 */
const latest = (dates: string[], otherwise: string) => dates.reduce((a, b) => (a > b ? a : b), otherwise);

const repliesOf = (db: Db, topic: Topic) => db.replies.filter((reply) => reply.topic === topic.id && isShown(reply));
/**
 * Only shown replies count, so spam does not push a topic up the list. A topic without replies was
 * last active when it was created.
 */
const lastActive = (db: Db, topic: Topic) =>
  latest(
    repliesOf(db, topic).map(({ created }) => created),
    topic.created,
  );

/** A forum counts what happens in its sub-forums too. */
function counts(db: Db, forum: Forum) {
  // Goes one level down: if forum 1 holds forum 2 and that holds forum 3, the counts of forum 1
  // cover 1 and 2.
  const inside = [forum, ...db.forums.filter(({ parent }) => parent === forum.id)].map(({ id }) => id);
  const topics = db.topics.filter((topic) => inside.includes(topic.forum) && isShown(topic));
  // Replies know their topic but not their forum, so they are reached through the topic ids. Those
  // under a hidden topic drop out along with it.
  const ids = new Set(topics.map(({ id }) => id));
  const replies = db.replies.filter(({ topic }) => ids.has(topic));
  return { topics: topics.length, replies: replies.length, active: activity(topics, replies, forum.created) };
}

/**
 * A forum with neither topics nor replies falls back to the date passed in, which for counts is
 * the forum's own creation.
 */
const activity = (topics: Topic[], replies: ForumReply[], otherwise: string) =>
  latest(
    [...topics, ...replies].map(({ created }) => created),
    otherwise,
  );

/**
 * Boolean(viewer) is needed because a guest's undefined id differs from every author and would
 * otherwise be allowed to report. A missing reportedBy list means nobody has reported the item.
 */
const report = (item: { author: number; reportedBy?: number[] }, type: string, { viewer }: Eyes) => ({
  can_report: Boolean(viewer) && viewer?.id !== item.author,
  reported: item.reportedBy?.includes(viewer?.id ?? 0) ?? false,
  report_button_text: item.reportedBy?.includes(viewer?.id ?? 0) ? 'Reported' : 'Report',
  report_type: type,
});

/**
 * The totals include sub-forums because they come from counts. The linked group appears twice: the
 * first match or null at the top level, and the whole list under _embedded. A closed forum still
 * lets moderators create topics, the same rule createTopic enforces.
 */
export function showForum(forum: Forum, eyes: Eyes) {
  const { db, viewer } = eyes;
  const { topics, replies, active } = counts(db, forum);
  const group = db.groups.filter((one) => one.forum === forum.id).map((one) => showGroup(one, eyes));
  return {
    id: forum.id,
    parent: forum.parent,
    title: rendered(forum.title),
    content: rendered(`<p>${forum.content}</p>`),
    short_content: forum.content,
    link: `${address}/forums/forum/${forum.key}/`,
    author: forum.author,
    date: forum.created,
    date_gmt: forum.created,
    modified_gmt: forum.created,
    last_active_time: active,
    is_closed: forum.isClosed,
    total_topic_count: String(topics),
    total_reply_count: String(replies),
    action_states: { subscribed: forum.subscribers.includes(viewer?.id ?? 0) },
    featured_media: {
      full: wideScene(forum.id, 800),
      thumb: wideScene(forum.id, 300),
    },
    group: group[0] ?? null,
    user_permission: {
      show_topics: true,
      show_subforum: true,
      create_topic: Boolean(viewer) && (!forum.isClosed || isModerator(viewer)),
    },
    sub_forums: db.forums
      .filter(({ parent }) => parent === forum.id)
      .map((sub) => {
        // The counts are worked out afresh for each sub-forum and so include that sub-forum's own
        // children.
        const inside = counts(db, sub);
        return { id: sub.id, title: sub.title, count: { topic: inside.topics, reply: inside.replies } };
      }),
    ...report(forum, 'forum', eyes),
    _embedded: { user: embedMember(forum.author, eyes), group },
  };
}

/**
 * The permission flags only tell the client what to offer. The routes that write do their own
 * checks, so a rule changed here has to be changed there too, in actOnTopic and own for instance.
 */
export function showTopic(topic: Topic, eyes: Eyes) {
  const { db, viewer } = eyes;
  // Used for both the reply total and the voices. Voices are distinct author ids starting with the
  // topic's own, so a topic by member 5 with replies by 5, 7 and 7 has two.
  const replies = repliesOf(db, topic);
  // This is the array's own find, which gives undefined for a missing forum. The topic is then
  // still shown, with an empty list as its embedded forum.
  const forum = db.forums.find(({ id }) => id === topic.forum);
  const mayEdit = isModerator(viewer) || viewer?.id === topic.author;
  return {
    id: topic.id,
    forum_id: topic.forum,
    parent: topic.forum,
    author: topic.author,
    title: rendered(topic.title),
    content: rendered(topic.content),
    content_native: topic.blocks ?? [],
    short_content: excerpt(topic.content),
    link: `${address}/forums/discussion/${topic.id}/`,
    date: topic.created,
    date_gmt: topic.created,
    last_active_time: lastActive(db, topic),
    topic_status: topic.status,
    topic_tags: topic.tags.join(', '),
    is_closed: topic.status === 'closed',
    total_reply_count: String(replies.length),
    voice_count: String(new Set([topic.author, ...replies.map((reply) => reply.author)]).size),
    action_states: {
      subscribed: topic.subscribers.includes(viewer?.id ?? 0),
      favorited: topic.favorites.includes(viewer?.id ?? 0),
      open: topic.status !== 'closed',
      sticky: topic.sticky !== '',
      super_sticky: topic.sticky === 'site',
      spam: topic.status === 'spam',
      trash: topic.status === 'trash',
    },
    current_user_permissions: {
      show_replies: seesReplies(topic, viewer),
      // Guests are offered the button, which asks them to log in.
      reply: seesReplies(topic, viewer) && (Boolean(viewer) || topic.status !== 'closed'),
      edit: mayEdit,
      moderate: isModerator(viewer),
      spam: isModerator(viewer),
      trash: mayEdit,
    },
    ...showAttachments(topic, eyes, 'bbp'),
    ...report(topic, 'forum_topic', eyes),
    _embedded: {
      user: embedMember(topic.author, eyes),
      forum: forum
        ? [{ id: forum.id, title: rendered(forum.title), link: `${address}/forums/forum/${forum.key}/` }]
        : [],
      group: db.groups.filter((one) => one.forum === topic.forum).map((one) => showGroup(one, eyes)),
    },
  };
}

/**
 * The depth comes from the caller, because a list learns it while threading and a single reply has
 * to climb to it with depthOf.
 */
function showReply(reply: ForumReply, depth: number, eyes: Eyes) {
  const { db, viewer } = eyes;
  // The topic supplies the title and the forum id, neither of which a reply stores itself.
  const topic = db.topics.find(({ id }) => id === reply.topic);
  const moderates = isModerator(viewer);
  // Authors may edit and trash their own replies, while moving, splitting and marking as spam are
  // offered to moderators only.
  const mayEdit = moderates || viewer?.id === reply.author;
  return {
    id: reply.id,
    parent: reply.topic,
    topic_id: reply.topic,
    forum_id: topic?.forum,
    reply_to: reply.replyTo,
    depth,
    author: reply.author,
    title: rendered(`Reply To: ${topic?.title}`),
    content: rendered(reply.content),
    short_content: excerpt(reply.content),
    link: `${address}/forums/discussion/${reply.topic}/#post-${reply.id}`,
    date: reply.created,
    date_gmt: reply.created,
    status: reply.status,
    action_states: { spam: reply.status === 'spam', trash: reply.status === 'trash' },
    current_user_permissions: { edit: mayEdit, move: moderates, split: moderates, spam: moderates, trash: mayEdit },
    ...showAttachments(reply, eyes, 'bbp'),
    ...report(reply, 'forum_reply', eyes),
    _embedded: {
      user: embedMember(reply.author, eyes),
      topic: topic ? [{ id: topic.id, title: rendered(topic.title) }] : [],
    },
  };
}

/**
 * Ids in include decide alone which level is looked at. Without them a search covers forums at
 * every level, and with neither only the direct children of parent are listed, where a missing
 * parent means 0, the top level.
 */
function listForums(call: Call) {
  const { db, query } = call;
  const wanted = listOf(query.include);
  const found = db.forums.filter(
    (forum) =>
      (wanted.length
        ? wanted.includes(String(forum.id))
        : query.search || forum.parent === (Number(query.parent) || 0)) &&
      matches(query.search, forum.title, forum.content),
  );
  // Titles are lowercased so that capitals don't sort apart. The activity and popular keys run
  // counts for a forum each time they are asked for, which scans all topics and replies.
  const sorted = ordered(call, found, {
    date: ({ created }) => created,
    title: ({ title }) => title.toLowerCase(),
    activity: (forum) => counts(db, forum).active,
    popular: (forum) => counts(db, forum).replies,
  });
  // Paging comes before showForum so that the costly records are built for one page only.
  return paged(call, sorted).map((forum) => showForum(forum, call));
}

function listTopics(call: Call) {
  const { db, query, viewer } = call;
  // For favorites and subscriptions the author parameter names whose list is wanted. Without it
  // the viewer's own list is used, and a guest is looked up as 0.
  const me = Number(query.author) || viewer?.id || 0;
  const wanted = listOf(query.include);
  // Favorites win over subscriptions, and both win over filtering by author. With author=7 and
  // favorites on, the result is what member 7 marked, whoever wrote it.
  const isListed = isOn(query.favorites)
    ? ({ favorites }: Topic) => favorites.includes(me)
    : isOn(query.subscriptions)
      ? ({ subscribers }: Topic) => subscribers.includes(me)
      : ({ author }: Topic) => !Number(query.author) || author === Number(query.author);
  // Each filter lets everything through when its parameter is missing, and a parent that is 0 or
  // no number counts as missing. Content is searched as plain text so that a search doesn't hit
  // the markup. Tags must match whole, whatever their case.
  const found = db.topics.filter(
    (topic) =>
      isShown(topic) &&
      isListed(topic) &&
      (!wanted.length || wanted.includes(String(topic.id))) &&
      (!Number(query.parent) || topic.forum === Number(query.parent)) &&
      (!query.tag || topic.tags.some((tag) => tag.toLowerCase() === query.tag.toLowerCase())) &&
      matches(query.search, topic.title, plainText(topic.content)),
  );
  // Activity and popularity are read from the shown replies, so hidden ones don't affect the
  // order.
  const sorted = ordered(call, found, {
    date: ({ created }) => created,
    title: ({ title }) => title.toLowerCase(),
    activity: (topic) => lastActive(db, topic),
    popular: (topic) => repliesOf(db, topic).length,
  });
  // A topic pinned to the site is sticky in every list, one pinned to its forum only when a single
  // forum is asked for.
  const isSticky = ({ sticky }: Topic) => sticky === 'site' || (sticky === 'forum' && Number(query.parent) > 0);
  // Stickies are moved ahead before paging, so they lead the first page instead of each page. Both
  // halves keep their sorted order, and the two opposite filters ensure that no topic is listed
  // twice or lost.
  const withStickies = isOn(query.show_stickies)
    ? [...sorted.filter(isSticky), ...sorted.filter((topic) => !isSticky(topic))]
    : sorted;
  return paged(call, withStickies).map((topic) => showTopic(topic, call));
}

/** Answers below what they answer, each with its depth, as deep as the site threads them. */
function threaded(replies: ForumReply[], levels: number) {
  // A reply may answer one that isn't in this list, because it was filtered out or sits in another
  // topic. Such a reply is treated as answering 0, which puts it at the top level instead of
  // losing it.
  const known = new Set(replies.map(({ id }) => id));
  // Collects the answers to one reply, each followed directly by its own answers, with siblings in
  // the order of the input. The true depth keeps growing while the reported one is capped: with
  // three levels, a chain of four replies gets 1, 2, 3 and 3.
  const below = (to: number, depth: number): { reply: ForumReply; depth: number }[] =>
    replies
      .filter(({ replyTo }) => (known.has(replyTo) ? replyTo : 0) === to)
      .flatMap((reply) => [{ reply, depth: Math.min(depth, levels) }, ...below(reply.id, depth + 1)]);
  return below(0, 1);
}

function listReplies(call: Call) {
  const { db, query, reply } = call;
  const author = Number(query.author);
  const parents = listOf(query.parent);
  // Worked out for all topics at once, so that the replies of a private topic stay out of searches
  // and author lists as well as out of its own page.
  const hidden = new Set(db.topics.filter((topic) => !seesReplies(topic, call.viewer)).map(({ id }) => id));
  // Moderators also get spam and trashed replies, but only when they name the topics. Lists across
  // the whole site hold shown replies for everyone.
  const found = db.replies.filter(
    (one) =>
      (isShown(one) || (isModerator(call.viewer) && parents.length > 0)) &&
      !hidden.has(one.topic) &&
      (!parents.length || parents.includes(String(one.topic))) &&
      (!author || one.author === author) &&
      matches(query.search, one.content),
  );
  const sorted = ordered(call, found, { date: ({ created }) => created });
  // Threads are built only when topics are named. Otherwise every row is at depth 1 in sorted
  // order.
  const isFlat = query.hierarchical === '0' || !parents.length;
  // The whole list is threaded before it is paged, so an answer at the top of page two still has
  // its proper depth.
  const rows = isFlat ? sorted.map((one) => ({ reply: one, depth: 1 })) : threaded(sorted, 3);
  // "The page that holds this reply", asked for after a link or a new answer.
  if (query.reply_jump) {
    // The position is taken among the threaded rows, since those are what gets paged. With 10 a
    // page, index 23 gives page 3. A reply that isn't found gives -1, which is raised to 0 and
    // leads to page 1.
    const at = rows.findIndex((row) => row.reply.id === Number(query.reply_jump));
    // The query on the call itself is replaced, because paged and the header below work from the
    // call and not from the local query. The fallback of 10 must agree with the page size that
    // paged uses.
    call.query = { ...query, page: Math.floor(Math.max(at, 0) / (Number(query.per_page) || 10)) + 1 };
  }
  // Tells the client which page it received, which it can't know when it asked for a reply instead
  // of a page number.
  reply.headers['x-wp-page'] = String(Number(call.query.page) || 1);
  return paged(call, rows).map((row) => showReply(row.reply, row.depth, call));
}

/**
 * Climbs from a single reply to the top of its thread, adding one for each step. The cap of 3 must
 * equal the levels listReplies passes to threaded, or a reply would change depth between the list
 * and its own record. Replies must not answer each other in a circle, or the climb would not end.
 */
const depthOf = (db: Db, { replyTo }: ForumReply): number => {
  const above = db.replies.find(({ id }) => id === replyTo);
  return above ? Math.min(depthOf(db, above) + 1, 3) : 1;
};

/**
 * Throws instead of returning a result, so it has to be called before the first change to any
 * record.
 */
const refuseUnless = (allowed: boolean) => {
  if (!allowed) throw new Refusal(403, 'rest_forbidden', 'Sorry, you are not allowed to do that.');
};

/**
 * Splits on commas and drops blanks, so "roses, , mint" gives roses and mint. A missing text gives
 * no tags.
 */
const tagsOf = (text = '') =>
  text
    .split(',')
    .map((tag) => tag.trim())
    .filter(Boolean);

/**
 * One attachment of any kind is enough to go without text. The text is judged by what plainText
 * leaves of it.
 */
const isEmpty = (content: string | undefined, { gif, link, media, videos, documents }: Attachments) =>
  !plainText(String(content ?? '')) && !gif && !link && media.length + videos.length + documents.length === 0;

/** An edit that comes without its GIF or link has removed it. */
const attachmentsOf = ({ db, body }: Call, before: Attachments): Attachments => ({
  gif: undefined,
  link: undefined,
  ...takeAttachments(db, body, 'bbp', before),
});

/** What the editor sends, over what the topic was. */
function writeTopic(call: Call, topic: Topic) {
  // Used for new topics and edits alike. Callers must have run signedIn first, because viewer is
  // taken as present further down.
  const { db, body, viewer } = call;
  if (!plainText(String(body.title ?? ''))) {
    throw new Refusal(400, 'bp_rest_bbp_topic_title', 'Your discussion needs a title.');
  }
  // Attachments are worked out before the check for emptiness, since a topic may consist of a
  // picture alone.
  const attachments = attachmentsOf(call, topic);
  if (isEmpty(body.content, attachments)) {
    throw new Refusal(400, 'bp_rest_bbp_topic_content', 'Your discussion cannot be empty.');
  }
  // All arguments are evaluated before anything is assigned, so an unknown forum fails while the
  // topic is still unchanged. Attachments whose value is undefined are copied too, which is how a
  // removed GIF or link disappears. In the title, an ampersand that already begins an entity is
  // left alone, so saving twice doesn't escape it twice. Tags that aren't sent are cleared.
  Object.assign(topic, attachments, {
    blocks: undefined,
    // As WordPress keeps what somebody typed who isn't trusted with HTML.
    title: String(body.title).replaceAll(/&(?!#?\w+;)/g, '&amp;'),
    content: body.content ?? '',
    forum: find(db.forums, body.parent, 'forum').id,
    tags: tagsOf(body.topic_tags),
    subscribers: toggled(topic.subscribers, viewer!.id, isOn(body.subscribe)),
  });
  // For other members these two fields are ignored without an error. A moderator's edit keeps the
  // status when none is sent, but the type always sets stickiness anew, so an edit without one
  // unpins the topic.
  if (isModerator(viewer)) {
    topic.status = body.status ?? topic.status;
    topic.sticky = body.type === 'stick' ? 'forum' : body.type === 'super' ? 'site' : '';
  }
  return showTopic(topic, call);
}

function createTopic(call: Call) {
  const { db, body } = call;
  const author = signedIn(call);
  // Looked up here for the closed check, and again in writeTopic, which also serves edits that
  // move a topic to another forum.
  const forum = find(db.forums, body.parent, 'forum');
  refuseUnless(!forum.isClosed || isModerator(author));
  // Starts with blank text that writeTopic fills in. Moderators may have the status and stickiness
  // set there as well.
  const topic: Topic = {
    id: nextId(db.topics),
    forum: forum.id,
    author: author.id,
    title: '',
    content: '',
    tags: [],
    created: now(),
    status: 'publish',
    sticky: '',
    subscribers: [],
    favorites: [],
    reportedBy: [],
    ...noAttachments(),
  };
  // Writing comes before adding, so a topic refused for lacking a title or content never enters
  // the database.
  const record = writeTopic(call, topic);
  db.topics.push(topic);
  return record;
}

/**
 * Favorites and subscriptions belong to the member, so anyone signed in may change their own. The
 * other actions change the topic for everybody and need the check below.
 */
function actOnTopic(call: Call) {
  const { db, body, params } = call;
  const topic = find(db.topics, params.id, 'topic');
  const viewer = signedIn(call);
  const value = isOn(body.value);
  const isOwn = topic.author === viewer.id;
  if (body.action === 'favorite') topic.favorites = toggled(topic.favorites, viewer.id, value);
  else if (body.action === 'subscribe') topic.subscribers = toggled(topic.subscribers, viewer.id, value);
  else {
    // Authors who don't moderate may trash their own topic and take it out again, nothing else. An
    // action none of the lines below knows changes nothing and returns the topic as it is.
    refuseUnless(isModerator(viewer) || (isOwn && body.action === 'trash'));
    // Closed, spam and trash share one status field, so each replaces the other, and switching any
    // of them off leads to 'publish'. The two kinds of sticky share a field in the same way.
    if (body.action === 'close') topic.status = value ? 'closed' : 'publish';
    if (body.action === 'sticky') topic.sticky = value ? 'forum' : '';
    if (body.action === 'super_sticky') topic.sticky = value ? 'site' : '';
    if (body.action === 'spam' || body.action === 'trash') topic.status = value ? body.action : 'publish';
  }
  return showTopic(topic, call);
}

/**
 * Used for new replies and edits, by callers that have already run signedIn. Besides the reply it
 * also changes the topic's tags and subscribers.
 */
function writeReply(call: Call, reply: ForumReply) {
  const { db, body, viewer } = call;
  const attachments = attachmentsOf(call, reply);
  if (isEmpty(body.content, attachments)) {
    throw new Refusal(400, 'bp_rest_bbp_reply_content', 'Your reply cannot be empty.');
  }
  Object.assign(reply, attachments, { content: body.content ?? '' });
  const topic = find(db.topics, reply.topic, 'topic');
  // The tags belong to the topic and are replaced as a whole. They stay as they are only when the
  // field isn't sent; a field sent empty clears them.
  if (body.tags !== undefined) topic.tags = tagsOf(body.tags);
  // Follows the editor's setting on every save, so sending it switched off ends the member's
  // subscription.
  topic.subscribers = toggled(topic.subscribers, viewer!.id, isOn(body.subscribe));
  // Works for a reply that isn't in the database yet, because depthOf only searches for the one
  // above it.
  return showReply(reply, depthOf(db, reply), call);
}

function createReply(call: Call) {
  const { db, body } = call;
  const author = signedIn(call);
  const topic = find(db.topics, body.topic_id, 'topic');
  // Two conditions must hold: the member can see the replies of this topic, and it is open or the
  // member moderates.
  refuseUnless(seesReplies(topic, author) && (topic.status !== 'closed' || isModerator(author)));
  // A replyTo of 0 means that the reply answers the topic itself.
  const reply: ForumReply = {
    id: nextId(db.replies),
    topic: topic.id,
    replyTo: Number(body.reply_to) || 0,
    author: author.id,
    content: '',
    created: now(),
    status: 'publish',
    reportedBy: [],
    ...noAttachments(),
  };
  // As with topics, the reply is added only after writeReply has accepted it.
  const record = writeReply(call, reply);
  db.replies.push(reply);
  // Comes last so that a refused reply notifies nobody. The topic's author is passed along even
  // when not subscribed.
  notify(db, author, [topic.author, ...topic.subscribers], {
    component: 'forums',
    action: 'bbp_new_reply',
    text: `replied in <b>${topic.title}</b>`,
    link: `${address}/forums/discussion/${topic.id}/`,
  });
  return record;
}

/** Where merged, split or moved answers go: an existing topic, or a new one with that title. */
function destination(call: Call, id: unknown, title: string, source: Topic): Topic {
  // This is the only permission check for merging, splitting and moving, so those routes must call
  // destination before they change anything.
  refuseUnless(isModerator(signedIn(call)));
  // A destination id wins over a title when both are sent.
  if (Number(id)) return find(call.db.topics, id, 'topic');
  if (!title) throw new Refusal(400, 'bp_rest_bbp_topic_title', 'Your discussion needs a title.');
  // The new topic takes over the source's forum, author, content and status. Its tags, subscribers
  // and favorites are the very same arrays as the source's, so such lists must be replaced with
  // new ones and never changed in place.
  const topic = { ...source, id: nextId(call.db.topics), title, created: now() };
  call.db.topics.push(topic);
  return topic;
}

/** The topic or reply that is asked for, when it is the member's own or theirs to moderate. */
function own<Item extends Topic | ForumReply>(call: Call, items: Item[], what: string) {
  const item = find(items, call.params.id, what);
  const viewer = signedIn(call);
  // Passing this also establishes that there is a signed-in member, which writeTopic and
  // writeReply rely on.
  refuseUnless(isModerator(viewer) || item.author === viewer.id);
  return item;
}

const ownReply = (call: Call) => own(call, call.db.replies, 'reply');

export const forums: Routes = {
  'GET tessarine/v1/forums': listForums,
  'GET tessarine/v1/forums/:id': (call) => showForum(find(call.db.forums, call.params.id, 'forum'), call),
  'POST tessarine/v1/forums/subscribe/:id': (call) => {
    const forum = find(call.db.forums, call.params.id, 'forum');
    const { id } = signedIn(call);
    // Flips whatever is stored and takes no value from the request, so sending it twice restores
    // the first state. Topic subscriptions are set to the value sent instead.
    forum.subscribers = toggled(forum.subscribers, id, !forum.subscribers.includes(id));
    return { success: true, data: showForum(forum, call) };
  },

  'GET tessarine/v1/topics': listTopics,
  'POST tessarine/v1/topics': createTopic,
  'GET tessarine/v1/topics/:id': (call) => showTopic(find(call.db.topics, call.params.id, 'topic'), call),
  'PATCH tessarine/v1/topics/:id': (call) => writeTopic(call, own(call, call.db.topics, 'topic')),
  'POST tessarine/v1/topics/action/:id': actOnTopic,
  'GET tessarine/v1/topics/dropdown/:id': (call) => {
    const topic = find(call.db.topics, call.params.id, 'topic');
    // Other shown topics of the same forum. The topic itself is excluded by identity, as find
    // returns the stored object.
    const others = call.db.topics.filter((one) => one.forum === topic.forum && one !== topic && isShown(one));
    return others.map((one) => showTopic(one, call));
  },
  'POST tessarine/v1/topics/merge/:id': (call) => {
    const { db, params, body } = call;
    const source = find(db.topics, params.id, 'topic');
    // Runs before any change because it holds the moderator check.
    const target = destination(call, body.destination_id, '', source);
    // The merged topic lives on as a reply in the target, keeping its author, content, attachments
    // and date. It needs an id from the replies, which are numbered apart from topics, and its own
    // status is replaced so that a closed topic becomes an ordinary shown reply.
    const first = { ...source, id: nextId(db.replies), topic: target.id, replyTo: 0, status: 'publish' as const };
    // Replies keep their ids and what they answer, so their threads survive the merge.
    for (const reply of db.replies) if (reply.topic === source.id) reply.topic = target.id;
    db.replies.push(first);
    // The sets remove duplicates: subscribers 3 and 5 joined with 5 and 8 become 3, 5 and 8.
    // Without the matching option the target keeps its own list.
    if (isOn(body.subscribers)) target.subscribers = [...new Set([...target.subscribers, ...source.subscribers])];
    if (isOn(body.favorites)) target.favorites = [...new Set([...target.favorites, ...source.favorites])];
    if (isOn(body.tags)) target.tags = [...new Set([...target.tags, ...source.tags])];
    // Removed once its replies point at the target, so none is left without a topic. This puts a
    // new array in db.topics, and an array taken from it earlier would still hold the source.
    db.topics = db.topics.filter((topic) => topic !== source);
    return showTopic(target, call);
  },
  'POST tessarine/v1/topics/split/:id': (call) => {
    const { db, params, body } = call;
    const source = find(db.topics, params.id, 'topic');
    // Found before destination runs, so a wrong reply id doesn't leave a new topic behind.
    const from = find(db.replies, body.reply_id, 'reply');
    const target = destination(call, body.destination_id, body.new_destination_title, source);
    for (const reply of db.replies) {
      // Moves the chosen reply and all later ones of this topic, not just the answers below it.
      // With replies at 9, 10 and 11 o'clock, splitting at the second moves two. One whose parent
      // stayed behind is listed at the top level by threaded.
      if (reply.topic === source.id && reply.created >= from.created) reply.topic = target.id;
    }
    return showTopic(target, call);
  },

  'GET tessarine/v1/reply': listReplies,
  'POST tessarine/v1/reply': createReply,
  'GET tessarine/v1/reply/:id': (call) => {
    const reply = find(call.db.replies, call.params.id, 'reply');
    return showReply(reply, depthOf(call.db, reply), call);
  },
  'PATCH tessarine/v1/reply/:id': (call) => writeReply(call, ownReply(call)),
  'POST tessarine/v1/reply/action/:id': (call) => {
    const { db, body } = call;
    const reply = ownReply(call);
    // Any other action leaves the reply as it is. Switching spam or trash off publishes it again.
    if (body.action === 'spam' || body.action === 'trash') reply.status = isOn(body.value) ? body.action : 'publish';
    return showReply(reply, depthOf(db, reply), call);
  },
  'POST tessarine/v1/reply/move/:id': (call) => {
    const { db, params, body } = call;
    const reply = find(db.replies, params.id, 'reply');
    const source = find(db.topics, reply.topic, 'topic');
    const target = destination(call, body.destination_topic_id, body.destination_topic_title, source);
    // What it answered stays in the old topic, so the link is cut. Answers to the moved reply stay
    // there too, and threaded lists them at the top level from then on.
    Object.assign(reply, { topic: target.id, replyTo: 0 });
    return showTopic(target, call);
  },
};
