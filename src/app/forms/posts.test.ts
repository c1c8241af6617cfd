import type { Action } from '@/store/action';
import { activityActions } from '@/activity/actions';
import type { SubmitPost } from '@/activity/draft';
import type { Activity } from '@/api/records';
import { activityToViewModel } from '@/activity/viewModel';
import { showActivity } from '../../../site/routes/activityRecord';
import { uploadIdOf } from '../../../site/routes/uploads';
import { go } from '../testing/person';
import { testForms, type App, type Form } from './testForms';

const submitPost =
  (app: App): SubmitPost =>
  (content, medias, videos, files) =>
    app.store.dispatch(activityActions.newActivityRequest({ content, medias, videos, files }));

/** One of a kind that the member has written. */
const own = ({ site }: App, type: 'activity_update' | 'activity_comment', at = 0) =>
  site.db.activity.filter((one) => one.type === type && one.author === 1)[at]!;

/** The feed opens the editor with its own copy. */
async function editActivity(app: App, type: 'activity_update' | 'activity_comment', at?: number) {
  const { db } = app.site;
  const record = showActivity(own(app, type, at), { db, viewer: db.members[0] }) as Activity;
  const toViewModel = activityToViewModel({ config: app.store.getState().config, actions: activityActions });
  const isEditComment = type === 'activity_comment';
  const item = { ...toViewModel(record), isEditComment };
  const submit: SubmitPost = (...values) => app.store.dispatch(item.actions.edit(item)(...values) as Action);
  await go('ActivitiesCreatePostScreen', { editingActivity: item, submit, isEditComment });
}

const MEDIA = 302;
const changesOf = (type: 'activity_update' | 'activity_comment'): Form['elsewhere'] => ({
  recordIn: (app) => own(app, type),
  rewrite: (app, text) => void (own(app, type).content = `<p>${text}</p>`),
  change: (app) => {
    own(app, type).media = [MEDIA];
    return { bp_media_ids: [uploadIdOf(MEDIA)] };
  },
});

/** Posts and articles, and what is said about them. */
testForms({
  'a new post': {
    open: (app) => go('ActivitiesCreatePostScreen', { submit: submitPost(app) }),
    openOther: (app) => go('ActivitiesCreatePostScreen', { submit: submitPost(app), groupId: 1 }),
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
    openOther: (app) => editActivity(app, 'activity_comment', 1),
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
});
