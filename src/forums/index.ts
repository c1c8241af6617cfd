export { forumsActions, singleForumActions } from './forum/actions';
export { getForums, getForumsMap } from './forum/selectors';
export { forumsEpics } from './epics';
export { forumReducers, forumTransforms } from './reducers';
export { singleTopicActions, topicsActions } from './topic/actions';
export { getTopics, getTopicsMap } from './topic/selectors';
