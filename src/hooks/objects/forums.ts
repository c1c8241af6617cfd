import { component, filter, hookObject, image, optional, switchedOn, value, via } from '../hookObject';
import type { ComposerInputs, Entries, Params } from './types';

type ForumsRequest = { provider: any; requiredPage: number; filter: any; search: any; embed: boolean };

export class ForumsHooksApi extends hookObject({
  defaultFilter: value('all'),
  forumsFiltersFilter: filter<string[]>(),
  subFiltersFilter: filter<string[]>(),
  fetchParamsFilter: filter<Params, [request: ForumsRequest]>(),
  showSearch: filter(),
  forumToViewModelFilter: filter(),
  ForumItemComponent: component<'forum colors formatDateFunc global actionButtons t'>(),
}) {}

export class ForumSingleHooksApi extends hookObject({
  HeaderRightComponent: component<'t forum colors global actionButtons headerColor'>(),
  ForumHeaderRenderer:
    component<'hideShortContent global forum actionButtons HEADER_HEIGHT t navigateToGroup contentStyle'>(),
  forumSingleHeaderHeight: optional<number>(),
  customHeaderBackground: image(),
  BeforeDetailsComponent: component<'forum'>(),
  ForumDetailsComponent: component<'textStyle forumShortContent ForumBottomSheetWrapper hideShortContent'>(),
  forumSingleHideShortContent: via('hideForumSingleShortContent', switchedOn()),
  AfterDetailsComponent: component<'forum'>(),
  filteredForumActionButtons: filter<Entries>(),
  AfterProfileHeader: component<'forum'>(),
  AssociatedGroupComponent: component<'subtitle t colors global navigate uri name'>(),
}) {}

/** Parts of a topic and of its replies; `topicSingleApi` goes before `topicsApi` where custom code sets both. */
const topicParts = {
  TopicItemHeader:
    component<'item textColor linkColor global formatDateFunc light alignItems avatarSize actionButtons titleStyle'>(),
  ReplyItemAvatar: component<'reply global isNested'>(),
  ReplyItemHeader: component<'global headerTitleStyle reply formatDateFunc'>(),
  ReplyItemContent: component<
    | 'content preview readMoreContentSize attachmentMarginTop formatTextForDisplay filterContentCss'
    | 'reply colors token t global tagsStyles'
  >(),
};

export class TopicsApi extends hookObject({
  ...topicParts,
  subFiltersFilter: filter<string[]>(),
  fetchParamsFilter: filter<Params>(),
  topicToViewModelFilter: filter<any, [topic: any]>(),
  TopicItemComponent: component<'firstItem topic formatDateFunc styles actionButtons showForum t'>(),
}) {}

export class TopicSingleApi extends hookObject({
  ...topicParts,
  TopicTitleComponent: component(),
  TopicContentComponent:
    component<'tagsStyles content preview attemptDeepLink computedWidth config fonts navigation contentNative'>(),
  TopicReplyButton: component<'topicCloseForUser openClosedDiscussionModal'>(),
  TopicMetadataComponent: component(),
}) {}

/** What the screens for a new topic and a new reply can leave out. */
const composer = {
  areTagsHidden: via('hideTags', switchedOn()),
  isNotifyViaEmailHidden: via('hideNotifyViaEmail', switchedOn()),
  isMediaHidden: via('hideMediaOptions', switchedOn()),
};

export class AddTopicScreenHooksApi extends hookObject(composer) {}

export class NewReplyScreenHooksApi extends hookObject({
  ...composer,
  KeyboardOptionsButtons: component<ComposerInputs>(),
}) {
  static readonly API_NAME = 'newReplyScreenHooksApi';
}
