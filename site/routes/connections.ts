/*
 * Handles requests to connect, the connections that come of them, and blocks. An open request is a
 * record in `db.friendRequests`; answering it removes the record, and accepting it also puts each
 * member in the other's `friends`. Blocks have no records of their own: `blockOf` derives them
 * from the viewer's `blocked` and `blockedOn`. Changes to requests and blocks are also told
 * through the live events, and requests have notices that are opened and closed with them.
 */
import { address, type Db, type Member } from '../data/index.ts';
import { ago, now } from '../data/time.ts';
import { find, forbidden, nextId, paged, Refusal, signedIn, toggled, type Call, type Routes } from '../server/route.ts';
import { requestBetween, showMember } from './members.ts';
import { tellOfBlock, tellOfConnection } from './liveEvents.ts';
import { closeRequestNotice, notify } from './notices.ts';
import { isAdministrator } from './rights.ts';

/**
 * An accepted request has left the database by the time it is shown, so the caller says whether it
 * is confirmed.
 */
const showRequest = ({ id, from, to, created }: Db['friendRequests'][number], isConfirmed = false) => ({
  id,
  initiator_id: from,
  friend_id: to,
  is_confirmed: isConfirmed,
  date_created: created,
});

function askToConnect(call: Call) {
  const { db, body } = call;
  const asker = signedIn(call);
  const from = asker.id;
  const { id: to, friends, blocked } = find(db.members, body.friend_id, 'member');
  // The sender must be the signed-in member, can't ask themselves, and can't ask someone who has
  // blocked them.
  if (Number(body.initiator_id) !== from || to === from || blocked.includes(from)) {
    throw new Refusal(403, 'bp_rest_friends_create_item_failed', 'Sorry, you are not allowed to send this request.');
  }
  // Keeps a pair from having a second request while one is open or after they have connected.
  if (friends.includes(from) || requestBetween(db, from, to)) {
    throw new Refusal(500, 'bp_rest_friends_create_item_failed', 'You are connected already, or a request is open.');
  }
  const request = { id: nextId(db.friendRequests), from, to, created: now() };
  db.friendRequests.push(request);
  tellOfConnection(call, 'connection-requested', from, to);
  // The notice carries the request's id, by which `answerRequest` closes it later.
  notify(db, asker, [to], {
    component: 'friends',
    action: 'friendship_request',
    text: 'would like to connect with you',
    link: `${address}/members/${asker.username}/`,
    request: request.id,
  });
  return showRequest(request);
}

/**
 * Writes both sides in one go, because `friends` is kept on each member and a connection on one
 * side only would make the checks disagree.
 */
const connect = (db: Db, one: number, other: number, isConnected: boolean) => {
  for (const member of db.members) {
    if (member.id === one) member.friends = toggled(member.friends, other, isConnected);
    if (member.id === other) member.friends = toggled(member.friends, one, isConnected);
  }
};

/**
 * Makes the handler for both answers: PUT accepts, while DELETE serves the recipient who rejects
 * and the sender who withdraws.
 */
const answerRequest = (isAccepted: boolean) => (call: Call) => {
  const { db, params } = call;
  const viewer = signedIn(call);
  const { id } = viewer;
  const request = find(db.friendRequests, params.id, 'friendship');
  // Either side may end the request, but only its recipient may accept it. Otherwise a sender
  // could connect without the other's consent.
  if (![request.from, request.to].includes(id) || (isAccepted && request.to !== id)) {
    throw forbidden('answer this request');
  }
  db.friendRequests = db.friendRequests.filter((one) => one !== request);
  const answer = isAccepted ? 'Accepted' : 'Rejected';
  // The notice gets an answer only if the recipient gave one; a sender who withdraws passes
  // undefined.
  closeRequestNotice(db, request.id, request.to === id ? answer : undefined);
  if (isAccepted) {
    connect(db, request.from, request.to, true);
    notify(db, viewer, [request.from], {
      component: 'friends',
      action: 'friendship_accepted',
      text: 'accepted your request',
      link: `${address}/members/${viewer.username}/`,
    });
  }
  // If 7 asked 12, a DELETE by 7 is 'withdrawn' and one by 12 is 'rejected'.
  const outcome = isAccepted ? 'accepted' : id === request.from ? 'withdrawn' : 'rejected';
  tellOfConnection(call, `${outcome}-connection-request`, request.from, request.to);
  return isAccepted ? showRequest(request, true) : { deleted: true, previous: showRequest(request) };
};

/** A block has an id of its own, which is not the blocked member's. */
const blocksOf = ({ db }: Call, viewer: Member) =>
  db.members.filter(({ id }) => viewer.blocked.includes(id)).map((member) => blockOf(viewer, member));

/**
 * Viewer 7 blocking member 12 gives 700012. The ids stay distinct while member ids are below
 * 100,000. A block without a stored date is shown as 12 days old.
 */
const blockOf = (viewer: Member, member: Member) => ({
  id: viewer.id * 100_000 + member.id,
  member,
  created: viewer.blockedOn?.[member.id] ?? ago({ days: 12 }),
});

const showBlock = ({ id, member, created }: ReturnType<typeof blockOf>, call: Call) => ({
  id,
  item_id: member.id,
  item_type: 'user',
  last_updated: created,
  hide_sitewide: member.isSuspended ?? false,
  _embedded: { user: [showMember(member, call)] },
});

/** Requests to connect, connections and blocks. */
export const connections: Routes = {
  'GET tessarine/v1/friends': (call) => {
    const { db, query } = call;
    const { id } = signedIn(call);
    // A filter that is missing or 0 accepts any member.
    const isAsked = (wanted: unknown, member: number) => !wanted || Number(wanted) === member;
    const found = db.friendRequests.filter(
      ({ from, to }) => [from, to].includes(id) && isAsked(query.friend_id, to) && isAsked(query.initiator_id, from),
    );
    return paged(call, found).map((request) => showRequest(request));
  },
  'POST tessarine/v1/friends': askToConnect,
  'PUT tessarine/v1/friends/:id': answerRequest(true),
  'DELETE tessarine/v1/friends/:id': answerRequest(false),
  'DELETE tessarine/v1/friends': (call) => {
    const { id, friends } = signedIn(call);
    const friend = Number(call.body.friend_id);
    // Checked first, so that ending a connection that does not exist is an error and not a silent
    // success.
    if (!friends.includes(friend)) throw new Refusal(404, 'bp_rest_invalid_id', 'You are not connected.');
    connect(call.db, id, friend, false);
    return { unfriend: true };
  },

  'GET tessarine/v1/moderation': (call) =>
    paged(call, blocksOf(call, signedIn(call))).map((block) => showBlock(block, call)),
  'POST tessarine/v1/moderation': (call) => {
    const viewer = signedIn(call);
    const member = find(call.db.members, call.body.item_id, 'member');
    // Members can't block themselves or an administrator.
    if (member === viewer || isAdministrator(member)) {
      throw new Refusal(400, 'bp_rest_moderation_invalid_item', 'Sorry, you can not block this member.');
    }
    viewer.blocked = toggled(viewer.blocked, member.id, true);
    // Blocking again replaces the date but does not make a second block, since the id comes from
    // the two members.
    viewer.blockedOn = { ...viewer.blockedOn, [member.id]: now() };
    // A block also ends the connection on both sides. Unblocking does not bring it back.
    connect(call.db, viewer.id, member.id, false);
    tellOfBlock(call, 'blocked', viewer.id, member.id);
    return showBlock(blockOf(viewer, member), call);
  },
  'DELETE tessarine/v1/moderation/:id': (call) => {
    const viewer = signedIn(call);
    // Takes the block's id, such as 700012, and not the member's. Only the viewer's own blocks are
    // searched.
    const block = find(blocksOf(call, viewer), call.params.id, 'moderation');
    if (block.member.isSuspended) {
      throw new Refusal(403, 'bp_rest_moderation_suspended', 'Sorry, you can not unblock a suspended member.');
    }
    // Made while the block still stands, so the answer shows the state before the change.
    const previous = showBlock(block, call);
    viewer.blocked = toggled(viewer.blocked, block.member.id, false);
    tellOfBlock(call, 'unblocked', viewer.id, block.member.id);
    return { deleted: true, previous };
  },
};
