import { component, filter, hookObject } from '../hookObject';
import type { ComposerInputs, Entries, Params } from './types';

export class ActivitiesScreenHooksApi extends hookObject({
  fetchParamsFilter: filter<Params>(),
  activityToViewModelFilter: filter<any, [activity: any, options: any]>(),
  HeaderActionComponent: component<'canCreateActivity onPress colors'>(),
  ActivityListHeaderComponent: component(),

  BeforeActivitySingleComponent: component<'item index currentUser'>(),
  ActivityHeaderComponent: component(),
  ActivityImageComponent: component<'thumbnail source'>(),
  AfterActivityContentComponent: component<'item currentUser'>(),
  ActivityLikeComponent: component(),
  AfterActivitySingleComponent: component<'item index currentUser'>(),

  ActivityCommentAvatar: component<'userId handleAuthorClick size source'>(),
  ActivityCommentHeaderComponent: component<'t styles'>(),
  activityButtonsFilter: filter<Entries, [comment: any, allowedIds: any]>(),
  activityCommentButtonsFilter: filter<string[]>(),
}) {}

export class AddActivityScreenApi extends hookObject({
  createActivityParamsFilter: filter<Params>(),
  updateActivityParamsFilter: filter<Params>(),
  PostInComponent: component<'disableSelection togglePostInOptions globalStyles colors styles icon label'>(),
  ToolbarHeader: component<'t renderToolBarHeader globalStyles colors navigation'>(),
  KeyboardOptionsButtons: component<ComposerInputs>(),
}) {
  static readonly API_NAME = 'addActivityScreenApi';
}
