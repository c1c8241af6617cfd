import { component, filter, hookObject, image, switchedOff, via } from '../hookObject';
import type { Entries, Params } from './types';

export class BlogApi extends hookObject({
  showSearch: via('hideSearch', switchedOff()),
  subFilterProps: via('setSubFiltersFilter', filter<Record<string, any>>()),
  fetchParamsFilter: filter<Params>(),
  BlogItemComponent:
    component<'global colors item index t currentUserId allowBookmark isSavedItems navigation bookmarkActions'>(),
  BookmarkComponent: component<'global styles onPress'>(),
}) {
  static readonly API_NAME = 'blogApi';
}

export class BlogSingleApi extends hookObject({
  // The header
  customHeaderBackground: image(),
  transformBlogHeaderButtons: filter<Entries, [blog: any]>(),
  BookmarkComponent: component<'global styles onPress'>(),
  BeforeDetailsComponent: component<'blog'>(),
  BlogDetailsComponent: component<'blog globalStyle animatedOpacity textStyle'>(),
  AfterDetailsComponent: component<'blog'>(),
  BlogHeaderAvatar: component<'blog globalStyle textStyle'>(),
  AfterProfileHeader: component<'blog'>(),

  // The body
  BeforeBlogSingleBody: component(),
  BlogSingleBody: component<
    | 't online token global config fonts navigation colors tagsStyles baseFontStyle computedWidth'
    | 'linkClickHandler onShouldStartLoadWithRequest blog'
  >(),
  BlogWebView: component<'blog online t source global colors'>(),
  AfterBlogSingleBody: component(),

  // The comments
  CommentsModalHeader: component<'globalStyle t colors closeCommentsModal modalHeaderContainerStyle allowComments'>(),
  CommentAvatar: component<'avatarUrl navigateToUserProfile'>(),
  CommentHeader: component<'global commentVM nameDateContainerStyle navigateToUserProfile'>(),
  CommentContent: component<'commentVM global blogCommentTagStyles onLinkPress'>(),
  CommentButtons: component<'comment onDelete onComment t global colors navigateToReport allowComments'>(),
  CommentReplyAvatar: component<'avatarUrl navigateToUserProfile'>(),
  CommentReplyHeader: component<'global commentVM nameDateContainerStyle navigateToUserProfile'>(),
  CommentReplyContent: component<'commentVM global blogCommentTagStyles onLinkPress attemptDeepLink'>(),
  CommentReplyButtons:
    component<'comment onDelete onComment t global colors navigateToReport allowComments item replyPress'>(),
}) {
  static readonly API_NAME = 'blogSingleApi';
}
