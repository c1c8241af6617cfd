import { fireEvent, screen } from '@testing-library/react-native';
import type { Action } from '@/store/action';
import { activityActions } from '@/activity/actions';
import type { SubmitPost } from '@/activity/draft';
import { activityToViewModel } from '@/activity/viewModel';
import { uploadIdOf } from '../../../site/routes/uploads';
import type { setUpApp } from '../testing';
import { go } from '../testing/person';
import { mediaForms } from './media';
import { peopleForms } from './people';
import { siteForms } from './site';

export type App = ReturnType<typeof setUpApp>;

export interface Form {
  /** Opens the form as a person finds it, each time anew. */
  open: (app: App) => Promise<unknown>;
  /** The placeholder or the label of the field in which is written. */
  field: string | RegExp;
  /** It takes nothing but an address. */
  isEmail?: boolean;
  /** Fills in what the site asks for besides. */
  fill?: (app: App) => Promise<unknown>;
  /** The button that sends. */
  send: string | RegExp;
  /** The request that it makes. */
  route: string;
  /** What a refusal is told as, unless by the site's reason. */
  refusal?: RegExp;
  isForGuests?: boolean;
  /** It doesn't wait for the site's answer. */
  closesAtOnce?: boolean;
  /** How it is left unsent, unless by a step back. */
  leave?: () => Promise<unknown>;
  /** Its request is cancelled then. */
  endsWhenLeft?: boolean;
  /** The button that throws away what was written, if there is one. */
  cancel?: string;
  /** Takes photos: the button for the first one, and the one for more where that is another. */
  photos?: string[];
  /** Of an edit: what somebody else does to the same record meanwhile. */
  elsewhere?: {
    /** Writes another text into the field that the member changes as well. */
    rewrite?: (app: App, text: string) => void;
    /** Where that isn't possible: waits until the change shows. */
    arrives?: () => Promise<unknown>;
    /** Changes something else in the record, and gives what the site should then be sent. */
    change: (app: App) => object;
  };
}

const changeTo = (field: string) => async () =>
  fireEvent.changeText(await screen.findByPlaceholderText(field), 'Leeks');

const submitPost =
  (app: App): SubmitPost =>
  (content, medias, videos, files) =>
    app.store.dispatch(activityActions.newActivityRequest({ content, medias, videos, files }));

/** One of a kind that the member has written. */
const own = ({ site }: App, type: 'activity_update' | 'activity_comment') =>
  site.db.activity.find((one) => one.type === type && one.author === 1)!;

/** The feed opens the editor with its own copy, which may be old. */
async function editActivity(app: App, type: 'activity_update' | 'activity_comment') {
  const { id, root } = own(app, type);
  const record = { id, type, primary_item_id: root, content: { raw: 'An old copy', rendered: 'An old copy' } };
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  const isEditComment = type === 'activity_comment';
  const item = { ...toViewModel(record), isEditComment };
  const submit: SubmitPost = (...values) => app.store.dispatch(item.actions.edit(item)(...values) as Action);
  await go('ActivitiesCreatePostScreen', { editingActivity: item, submit, isEditComment });
}

const MEDIA = 302;
const changesOf = (type: 'activity_update' | 'activity_comment'): Form['elsewhere'] => ({
  rewrite: (app, text) => void (own(app, type).content = `<p>${text}</p>`),
  change: (app) => {
    own(app, type).media = [MEDIA];
    return { bp_media_ids: [uploadIdOf(MEDIA)] };
  },
});

const topicIn = ({ site }: App) => site.db.topics.find(({ id }) => id === 1001)!;
const replyIn = ({ site }: App) =>
  Object.assign(
    site.db.replies.find(({ topic }) => topic === 1001)!,
    { author: 1 },
  );
/** It leaves the discussion when it is moved. */
let movedId: number | undefined;
const moderate = (app: App, name: 'SplitReplyScreen' | 'MoveReplyScreen', prefix: string) => {
  app.site.db.members[0]!.role = 'administrator';
  movedId ??= replyIn(app).id;
  return go(name, { topic: { id: 1001 }, reply: { id: movedId }, prefix });
};
const editOfDiscussion = { cancel: 'Cancel', send: 'Submit', photos: ['Add photo'] };

/** Every form in which somebody writes or picks something that took effort. */
export const forms: Record<string, Form> = {
  'a new post': {
    open: (app) => go('ActivitiesCreatePostScreen', { submit: submitPost(app) }),
    field: /^Write here/,
    send: 'Post',
    route: 'POST tessarine/v1/activity',
    cancel: 'Cancel',
    photos: ['Add photo'],
  },
  'an edited post': {
    open: (app) => editActivity(app, 'activity_update'),
    field: /^Write here/,
    send: 'Post',
    route: 'PATCH tessarine/v1/activity/:id',
    cancel: 'Cancel',
    photos: ['Add photo'],
    elsewhere: changesOf('activity_update'),
  },
  'an edited comment': {
    open: (app) => editActivity(app, 'activity_comment'),
    field: 'Type comment...',
    send: 'Save',
    route: 'PATCH tessarine/v1/activity/:id/comment/:comment',
    cancel: 'Cancel',
    photos: ['Add photo'],
    elsewhere: changesOf('activity_comment'),
  },
  'a comment': {
    open: () => go('ActivitySingleScreen', { id: 2001 }),
    field: 'Write a comment...',
    send: 'Send',
    route: 'POST tessarine/v1/activity/:id/comment',
    photos: ['Add photo', 'Add more photos'],
  },
  'a new discussion': {
    open: () => go('AddTopicScreen', { forum: { id: 201 } }),
    field: 'Content',
    fill: changeTo('Discussion title'),
    route: 'POST tessarine/v1/topics',
    ...editOfDiscussion,
  },
  'an edited discussion': {
    open: () => go('AddTopicScreen', { action: 'edit', topic: { id: 1001 } }),
    field: 'Content',
    route: 'PATCH tessarine/v1/topics/:id',
    ...editOfDiscussion,
    elsewhere: {
      rewrite: (app, text) => void (topicIn(app).content = `<p>${text}</p>`),
      change: (app) => {
        Object.assign(topicIn(app), { title: 'Newer', sticky: 'forum', status: 'closed', tags: ['frost'] });
        return { title: 'Newer', type: 'stick', status: 'closed', topic_tags: 'frost' };
      },
    },
  },
  'a reply': {
    open: () => go('NewReplyScreen', { topic: { id: 1001 } }),
    field: 'Message',
    route: 'POST tessarine/v1/reply',
    ...editOfDiscussion,
    elsewhere: {
      arrives: () => screen.findByRole('button', { name: 'frost' }),
      change: (app) => {
        topicIn(app).tags = ['frost'];
        return { tags: 'frost' };
      },
    },
  },
  'an edited reply': {
    open: (app) => go('NewReplyScreen', { topic: { id: 1001 }, reply: { id: replyIn(app).id }, edit: true }),
    field: 'Message',
    route: 'PATCH tessarine/v1/reply/:id',
    ...editOfDiscussion,
    elsewhere: {
      rewrite: (app, text) => void (replyIn(app).content = `<p>${text}</p>`),
      change: (app) => {
        replyIn(app).media = [MEDIA];
        topicIn(app).tags = ['frost'];
        return { bbp_media: String(uploadIdOf(MEDIA)), tags: 'frost' };
      },
    },
  },
  'the title of a discussion that is split off': {
    open: (app) => moderate(app, 'SplitReplyScreen', 'Split:'),
    field: 'New discussion titled as',
    send: 'Split',
    route: 'POST tessarine/v1/topics/split/:id',
    cancel: 'Cancel',
  },
  'the title of a reply that is moved': {
    open: (app) => moderate(app, 'MoveReplyScreen', 'Moved:'),
    field: 'New discussion titled as',
    send: 'Move',
    route: 'POST tessarine/v1/reply/move/:id',
    cancel: 'Cancel',
  },
  'a comment on an article': {
    open: () => go('BlogSingleDeeplink' as 'BlogSingleScreen', { id: 7001, openComments: true }),
    field: 'Write a response...',
    send: 'Send',
    route: 'POST wp/v2/comments',
  },
  'an answer on an article': {
    open: () => go('BlogReplyScreen', { id: 7001 }),
    field: 'Write a response...',
    send: 'Post',
    route: 'POST wp/v2/comments',
    cancel: 'Cancel',
  },
  ...mediaForms,
  ...peopleForms,
  ...siteForms,
};
