/*
 * Works out what a course's card shows and allows, from the course, the store and the download
 * status. Both layouts call the hook and hand its result to the shared parts, so a rule changed
 * here holds for both.
 */
import type { StyleProp, ViewStyle } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { Features, isFeatureEnabled } from '@/store/config';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useLook, type Look } from '@/ui/theme/look';
import type { CourseViewModel } from '../course/viewModel';
import { useLearndashLabels, type Labels } from '../labels';
import type { DownloadStatusProps } from '../offline/controls/WithDownloadStatus';
import { getCourseStatusTag } from './statusTag';

export interface CardProps extends Look {
  viewModel: CourseViewModel;
  labels?: Labels;
  /** For the download control. */
  iconContainerStyle?: StyleProp<ViewStyle>;
}

/**
 * Either source is enough to hide the author: the feature being off, or the hook's setting.
 */
export const useIsAuthorHidden = () =>
  !useAppSelector((state) => isFeatureEnabled(state)(Features.COURSE_AUTHOR_VISIBLE)) ||
  Boolean(getExternalCodeSetup().screenHooksApi.courseSingleHideAdmin);

/** The rules that a course's tile and its row share. */
export function useCourseCard({
  viewModel,
  labels,
  iconContainerStyle,
  online,
  isDownloaded,
  ...given
}: CardProps & DownloadStatusProps) {
  const look = useLook(given);
  const siteLabels = useLearndashLabels();
  const isLoggedIn = useAppSelector(({ auth }) => auth.isLoggedIn);
  // A downloaded course can be read without a network. This is apart from `isLocked`, which goes
  // by access: a locked course can be available.
  const isAvailable = online || isDownloaded;
  return {
    ...look,
    viewModel,
    iconContainerStyle,
    isAvailable,
    hideAuthor: useIsAuthorHidden(),
    tag: getCourseStatusTag(viewModel, look.colors, look.t, labels ?? siteLabels, isLoggedIn),
    isLocked: !viewModel.hasAccess && Boolean(viewModel.paidCourse || viewModel.isClosed),
    isDownloadable: isAvailable && viewModel.hasAccess && !viewModel.offlineDisabled,
  };
}

/**
 * Taken from the hook's result, so a value added there reaches the parts without a second
 * declaration.
 */
export type Card = ReturnType<typeof useCourseCard>;
