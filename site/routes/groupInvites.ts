/** The two ways into a group that isn't open to all: an invitation, and a membership request. */
import type { Group, GroupInvite, GroupRequest } from '../data/groups.ts';
import { now } from '../data/time.ts';
import {
  find,
  forbidden,
  listOf,
  matches,
  nextId,
  paged,
  Refusal,
  signedIn,
  type Call,
  type Eyes,
  type Routes,
} from '../server/route.ts';
import { rendered } from '../server/text.ts';
import { followMembership } from './liveEvents.ts';
import { admit } from './groupMembers.ts';
import { groupOf, ledGroup, showGroup } from './groups.ts';
import { embedMember } from './members.ts';
import { leads, roleOf } from './rights.ts';

/**
 * Serves showInvite too, since an invitation has the same four fields. The group comes from a
 * plain find, not groupOf, so whoever has just declined a hidden group's invitation still gets an
 * answer.
 */
const showRequest = ({ id, member, group, created }: GroupRequest, eyes: Eyes) => ({
  id,
  user_id: member,
  group_id: group,
  date_modified: created,
  _embedded: { user: embedMember(member, eyes), group: [showGroup(find(eyes.db.groups, group, 'group'), eyes)] },
});

/**
 * Takes _embedded out first so that the inviter joins the user and the group there instead of
 * replacing them.
 */
const showInvite = (invite: GroupInvite, eyes: Eyes) => {
  const { _embedded, ...fields } = showRequest(invite, eyes);
  return {
    ...fields,
    inviter_id: invite.inviter,
    message: rendered(invite.message),
    _embedded: { ..._embedded, inviter: embedMember(invite.inviter, eyes) },
  };
};

/**
 * Passes a viewer who has a role in the group or whom leads accepts. groupOf comes first, so a
 * hidden group stays closed to outsiders before roles are looked at.
 */
function ownGroup(call: Call, id: unknown) {
  const group = groupOf(call, id);
  const viewer = signedIn(call);
  if (!roleOf(group, viewer) && !leads(group, viewer)) throw forbidden('invite to this group');
  return group;
}

/** Ends the member's invitation and request alike. */
function settle(call: Call, group: Group, memberId: number, isAccepted: boolean) {
  const { db } = call;
  if (isAccepted) {
    admit(group, memberId);
    followMembership(call, group, memberId, 'group_message_group_joined');
  }
  // Keeps a record when either the group or the member differs. For group 3 and member 7, records
  // for 3 and 8 or for 5 and 7 stay; only those for 3 and 7 go. Clearing both lists keeps an
  // accepted invitation from leaving an open request behind.
  const isOther = (one: GroupRequest) => one.group !== group.id || one.member !== memberId;
  db.groupInvites = db.groupInvites.filter(isOther);
  db.groupRequests = db.groupRequests.filter(isOther);
}

function listInvites(call: Call) {
  const { db, query } = call;
  const viewer = signedIn(call);
  // 0 stands for "any".
  const group = Number(query.group_id) ? ownGroup(call, query.group_id) : undefined;
  // 0 means every member here. With group_id 3 and no user_id, all invitations to group 3 match;
  // with neither, it falls back to the viewer's own id. A user_id without a group is refused below
  // unless it is the viewer's.
  const memberId = Number(query.user_id) || (group ? 0 : viewer.id);
  if (!group && memberId !== viewer.id) throw forbidden('see these invitations');
  const found = db.groupInvites.filter((invite) => {
    const invited = db.members.find(({ id }) => id === invite.member);
    return (
      (!memberId || invite.member === memberId) &&
      (!group || invite.group === group.id) &&
      matches(query.search, `${invited?.first} ${invited?.last}`)
    );
  });
  return paged(call, found).map((invite) => showInvite(invite, call));
}

function invite(call: Call) {
  const { db, body } = call;
  const group = ownGroup(call, body.group_id);
  const invited = listOf(body.user_id).map((id) => find(db.members, id, 'member').id);
  if (!invited.length) throw new Refusal(400, 'bp_rest_member_invalid_id', 'Please select members to invite.');
  // Those who already belong or are already invited drop out without an error, so the answer may
  // be shorter than the selection, or empty.
  const isNew = (member: number) =>
    !(member in group.members) && !db.groupInvites.some((one) => one.group === group.id && one.member === member);
  return invited.filter(isNew).map((member) => {
    const sent = { group: group.id, member, inviter: signedIn(call).id, message: body.message ?? '', created: now() };
    const one = { ...sent, id: nextId(db.groupInvites) };
    db.groupInvites.push(one);
    // The new records come without anything embedded.
    return { ...showInvite(one, call), _embedded: undefined };
  });
}

const answerInvite = (isAccepted: boolean) => (call: Call) => {
  const viewer = signedIn(call);
  const one = find(call.db.groupInvites, call.params.id, 'group_invite');
  const group = find(call.db.groups, one.group, 'group');
  // Only the invited member can accept. Turning down is also open to the sender and to those who
  // lead the group, so DELETE serves as refusal and as withdrawal.
  const mayWithdraw = one.inviter === viewer.id || leads(group, viewer);
  if (one.member !== viewer.id && (isAccepted || !mayWithdraw)) throw forbidden('answer this invitation');
  settle(call, group, one.member, isAccepted);
  return showInvite(one, call);
};

function request(call: Call) {
  const { db, body } = call;
  const member = signedIn(call).id;
  const group = groupOf(call, body.group_id);
  const hasAsked = db.groupRequests.some((one) => one.group === group.id && one.member === member);
  // Only a private group takes requests: a public one is joined directly. Asking twice, belonging
  // already and being banned end in the same 400.
  if (group.status !== 'private' || hasAsked || member in group.members || group.banned?.includes(member)) {
    throw new Refusal(400, 'bp_rest_group_membership_requests_cannot_create_item', 'Could not send the request.');
  }
  const one = { id: nextId(db.groupRequests), group: group.id, member, created: now() };
  db.groupRequests.push(one);
  return showRequest(one, call);
}

const answerRequest = (isAccepted: boolean) => (call: Call) => {
  const viewer = signedIn(call);
  const one = call.db.groupRequests.find(({ id }) => id === Number(call.params.id));
  if (!one) throw new Refusal(404, 'bp_rest_group_membership_requests_invalid_id', 'Invalid membership request ID.');
  // Taking back one's own request needs only sight of the group; accepting, or refusing someone
  // else's, needs ledGroup. The lookup is an argument of settle, so it can throw before anything
  // changes.
  const isWithdrawn = !isAccepted && one.member === viewer.id;
  settle(call, (isWithdrawn ? groupOf : ledGroup)(call, one.group), one.member, isAccepted);
  return showRequest(one, call);
};

export const groupInvites: Routes = {
  'GET tessarine/v1/groups/invites': listInvites,
  'POST tessarine/v1/groups/invites/multiple': invite,
  'PUT tessarine/v1/groups/invites/:id': answerInvite(true),
  'DELETE tessarine/v1/groups/invites/:id': answerInvite(false),

  'GET tessarine/v1/groups/membership-requests': (call) => {
    const { id } = ledGroup(call, call.query.group_id);
    const found = call.db.groupRequests.filter(({ group }) => group === id);
    return paged(call, found).map((one) => showRequest(one, call));
  },
  'POST tessarine/v1/groups/membership-requests': request,
  'PUT tessarine/v1/groups/membership-requests/:id': answerRequest(true),
  'DELETE tessarine/v1/groups/membership-requests/:id': answerRequest(false),
};
