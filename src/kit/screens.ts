/** What a customer's own screens and rows are built with. Like the views, for files that load when first shown. */
export { checkIsActivityThere } from '@/activity/cache/selectors';
export { withReportModal } from '@/activity/reporting';
export { useRichText, useRichTextHeight } from '@/content/editor/context';
export { EnhancedPageScreen } from '@/content/page/EnhancedPageScreen';
export { groupInviteMemberActionButtons } from '@/groups/actionButtons';
export { withLearndashLabels } from '@/learn/labels';
export { WithDownloadStatus } from '@/learn/offline/controls/WithDownloadStatus';
export { WithLocalAssets } from '@/learn/offline/downloads/WithLocalAssets';
export { withGamipressLabels } from '@/members/tabs/permalinks';
export { AvatarIcon } from '@/messages/inbox/components/MessagesAvatars';
export { withLoadingItem } from '@/messages/inbox/components/placeholders';
export {
  navigateToReport,
  openActivitiesScreen,
  openAppLockScreen,
  openContentUnavailablePage,
  openCoursesScreen,
  openForumsScreen,
  openGroupsScreen,
  openMemberScreen,
  openMembersScreen,
  openTopicsScreen,
} from '@/navigation/openScreens';
export { useGlobalStyles, withScreenProps } from '@/navigation/screens/screenProps';
export { withNavigationFocus, withToUserBasedOnSettings } from '@/navigation/screens/withNavigation';
export { withSettings } from '@/store/config/withSettings';
export { ActionBottomSheetContext, ADDITIONAL_BOTTOM_SHEET_HEIGHT } from '@/ui/actionSheet/context';
export { withDefaultProfileImageSettings } from '@/ui/images/profileImages';
export {
  useAppState,
  useDidMount,
  useImageCollectionModal,
  useListFiltersChanged,
  useModalBg,
  useOrientation,
  usePrevious,
  useScrollableModal,
  useViewAsButtonHeight,
} from '@/ui/react/sharedHooks';
export { renderMediaItems } from '@/ui/images/renderMediaItems';
export { authProvider } from '@/ui/session/authProvider';
export { ConditionalRenderer } from '@/ui/widgets/ConditionalRenderer';
