import { fireEvent, screen } from '@testing-library/react-native';
import { uploadIdOf } from '../../../site/routes/uploads';
import { go, type } from '../testing/person';
import { testForms, type App } from './testForms';

const MEDIA = 302;
const changeTo = (field: string) => async () =>
  fireEvent.changeText(await screen.findByPlaceholderText(field), 'Leeks');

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

testForms({
  'a new discussion': {
    open: () => go('AddTopicScreen', { forum: { id: 201 } }),
    openOther: () => go('AddTopicScreen', { forum: { id: 202 } }),
    field: 'Content',
    fill: changeTo('Discussion title'),
    route: 'POST tessarine/v1/topics',
    ...editOfDiscussion,
  },
  'an edited discussion': {
    open: () => go('AddTopicScreen', { action: 'edit', topic: { id: 1001 } }),
    openOther: () => go('AddTopicScreen', { action: 'edit', topic: { id: 1011 } }),
    tick: 'Notify me of follow-up replies via email',
    field: 'Content',
    route: 'PATCH tessarine/v1/topics/:id',
    ...editOfDiscussion,
    elsewhere: {
      recordIn: topicIn,
      rewrite: (app, text) => void (topicIn(app).content = `<p>${text}</p>`),
      change: (app) => {
        Object.assign(topicIn(app), { title: 'Newer', sticky: 'forum', status: 'closed', tags: ['frost'] });
        return { title: 'Newer', type: 'stick', status: 'closed', topic_tags: 'frost' };
      },
    },
  },
  'a reply': {
    open: () => go('NewReplyScreen', { topic: { id: 1001 } }),
    openOther: () => go('NewReplyScreen', { topic: { id: 1011 } }),
    field: 'Message',
    fill: async () => {
      // The discussion's own tag.
      await screen.findByRole('button', { name: 'harvest' });
      await type('Tags', 'frost');
    },
    route: 'POST tessarine/v1/reply',
    ...editOfDiscussion,
  },
  'an edited reply': {
    open: (app) => go('NewReplyScreen', { topic: { id: 1001 }, reply: { id: replyIn(app).id }, edit: true }),
    openOther: (app) => go('NewReplyScreen', { topic: { id: 1001 }, reply: { id: replyIn(app).id } }),
    field: 'Message',
    route: 'PATCH tessarine/v1/reply/:id',
    ...editOfDiscussion,
    elsewhere: {
      recordIn: replyIn,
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
    openOther: () => go('SplitReplyScreen', { topic: { id: 1011 }, reply: { id: 1 }, prefix: 'Split:' }),
    tick: 'Merge discussion subscribers',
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
});
