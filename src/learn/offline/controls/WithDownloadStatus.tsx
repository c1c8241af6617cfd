/*
 * Wraps a view of a course so that it also receives its owner, whether the phone is online and
 * whether the course is downloaded. The wrapper finds the download by the id in viewModel and
 * renders again when one of these values changes.
 */
import type { ComponentType } from 'react';
import { shallowEqual } from 'react-redux';
import type { Id } from '@/lib/id';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { isUsable } from '../downloads/kinds';
import { getOwner } from '../owner';
import { useDownloadState, useParentId } from './useDownload';

export interface DownloadStatusProps {
  siteId: number;
  userId: number;
  online: boolean;
  /** The course can be studied without a network. */
  isDownloaded: boolean;
}

/** Tells the view of a course whether that can be opened now. */
export function WithDownloadStatus<Props extends { viewModel: { id: Id } }>(
  Component: ComponentType<Props & DownloadStatusProps>,
) {
  function Wrapper(props: Props) {
    const parentId = useParentId(props.viewModel.id);
    // Reduced to a boolean inside the read, so the many state changes of a running download don't
    // each render the row. No record counts as not downloaded.
    const isDownloaded = useDownloadState(({ parentDownloads }) => {
      const download = parentDownloads.get(parentId);
      return download !== undefined && isUsable(download);
    });
    const { siteId, userId } = useAppSelector(getOwner, shallowEqual);
    return <Component {...props} {...{ siteId, userId, isDownloaded }} online={useOnline()} />;
  }
  Wrapper.displayName = `WithDownloadStatus(${Component.displayName || Component.name})`;
  return Wrapper;
}
