/*
 * Makes the notices of members 1 and 2, and the push settings that start out switched on or off.
 * Each notice is put together by arithmetic on its position, which picks a kind, a member and a
 * topic, so the mix is varied but repeatable. For member 1, specialNotices then overrides a few
 * positions with cases that tie in with other data, such as an open friend request and the first
 * message thread.
 */
import { address } from './address.ts';
import type { ForumReply, Topic } from './forums.ts';
import type { Member } from './members.ts';
import { ago } from './time.ts';

export interface Notice {
  /**
   * The recipient's id times 1000 plus the position, so the ranges stay apart as long as nobody
   * has more than 1000 notices.
   */
  id: number;
  to: number;
  /** The member it is about, whose face it shows. */
  from: number;
  component: string;
  action: string;
  /**
   * HTML: names and topic titles stand in bold tags.
   */
  text: string;
  /**
   * Empty when there is nothing to open.
   */
  link: string;
  created: string;
  isNew: boolean;
  title?: string;
  isReadonly?: boolean;
  /** The request to connect that it carries, and how that was answered. */
  request?: number;
  outcome?: 'Accepted' | 'Rejected';
}

/**
 * Used in turn, nine kinds over 34 notices. TOPIC is replaced by the title of the chosen topic.
 * The order matters, because specialNotices relies on the component and action at positions 2 and
 * 4.
 */
const kinds: [component: string, action: string, text: string][] = [
  ['forums', 'bbp_new_reply', 'replied to your discussion <b>TOPIC</b>'],
  ['activity', 'new_at_mention', 'mentioned you in a post'],
  ['friends', 'friendship_request', 'would like to connect with you'],
  ['forums', 'bbp_new_reply', 'also answered in <b>TOPIC</b>'],
  ['messages', 'new_message', 'sent you a message'],
  ['activity', 'activity_reacted', 'loved your photo'],
  ['groups', 'group_invite', 'invited you to <b>Orchard Keepers</b>'],
  ['friends', 'friendship_accepted', 'accepted your request'],
  ['activity', 'update_reply', 'commented on your post'],
];

/** The newest of the first member's notices that are of a special kind, by their place in the list. */
const specialNotices = (members: Member[]): Record<number, Partial<Notice>> => {
  // Gives only the sender, text and profile link; component and action stay those of the notice it
  // is laid over.
  const by = (id: number, text: string) => {
    const { first, last, username } = members.find((member) => member.id === id)!;
    return { from: id, text: `<b>${first} ${last}</b> ${text}`, link: `${address}/members/${username}/` };
  };
  // Looked up by username, as the link below opens thread 1, her talk with Mara.
  const rosa = members.find(({ username }) => username === 'rosa')!;
  // The keys are positions in the list. Position 2 is already a friendship request, so it only
  // needs Aoife (19) and request 1, the entry in seedFriendRequests that she sent. Fields left out
  // here keep the values of the notice underneath.
  return {
    2: { ...by(19, 'would like to connect with you'), request: 1 },
    3: {
      from: 2,
      component: 'tqapp',
      action: 'manual_push',
      title: 'Frost tonight',
      text: 'cover your seedlings before dusk: the forecast says three degrees below zero. There is fleece in the shed for whoever needs some.',
      link: '',
    },
    4: { ...by(rosa.id, 'sent you a message'), link: `${address}/members/mara/messages/view/1/` },
    5: {
      text: 'Your password was changed',
      component: 'members',
      action: 'password_changed',
      from: 1,
      isReadonly: true,
    },
    6: { text: 'A photo of yours was removed with its album', component: 'media', action: 'media_removed', link: '' },
  };
};

/**
 * Needs at least one topic, even for kinds that do not mention one, since the title is read each
 * time. Members must include id 19 and rosa.
 */
export const seedNotices = (members: Member[], topics: Topic[], replies: ForumReply[]): Notice[] =>
  [1, 2].flatMap((to) =>
    Array.from({ length: 34 }, (_, at) => {
      const [component, action, text] = kinds[at % kinds.length]!;
      // Steps of seven spread the senders: for member 1 the first two come from places 3 and 10,
      // Kenji and Noah.
      const from = members[(at * 7 + to * 3) % members.length]!;
      const topic = topics[(at * 5) % topics.length]!;
      // The last match in list order. A topic without replies gives undefined, and the link then
      // has no anchor.
      const reply = replies.findLast((one) => one.topic === topic.id);
      // The squared position makes the gaps grow: 6 minutes, 40, 142, up to 37032, nearly 26 days.
      // The first five are new. Special fields are spread last so that they win; where there are
      // none, spreading false or undefined adds nothing.
      return {
        id: to * 1000 + at,
        to,
        from: from.id,
        component,
        action,
        text: `<b>${from.first} ${from.last}</b> ${text.replace('TOPIC', topic.title)}`,
        link:
          component === 'forums'
            ? `${address}/forums/discussion/${topic.id}/${reply ? `#post-${reply.id}` : ''}`
            : `${address}/members/${from.username}/`,
        created: ago({ minutes: 6 + at * at * 34 }),
        isNew: at < 5,
        ...(to === 1 && specialNotices(members)[at]),
      };
    }),
  );

export interface PushSection {
  label: string;
  /**
   * Keyed by the setting's name. The topic is given only where is_topic is true, as for news,
   * which is also the one that starts switched off.
   */
  settings: Record<string, { label: string; enabled: boolean; available: boolean; is_topic: boolean; topic?: string }>;
}

/** What a member may be told about by push, by section. */
export const seedPushSettings = (): PushSection[] => [
  { label: '', settings: { global: { label: 'Push notifications', enabled: true, available: true, is_topic: false } } },
  {
    label: 'Forums',
    settings: {
      new_reply: { label: 'Someone answers in a discussion I follow', enabled: true, available: true, is_topic: false },
      new_topic: { label: 'A new discussion in a forum I follow', enabled: true, available: true, is_topic: false },
    },
  },
  {
    label: 'People',
    settings: {
      friendship_request: { label: 'Someone wants to connect', enabled: true, available: true, is_topic: false },
      new_message: { label: 'Someone writes to me', enabled: true, available: true, is_topic: false },
      news: { label: 'News from the team', enabled: false, available: true, is_topic: true, topic: 'news' },
    },
  },
];

export interface Subscription {
  id: number;
  member: number;
  type: string;
  item: number;
}
