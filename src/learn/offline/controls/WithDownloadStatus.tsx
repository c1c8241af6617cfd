import type { ComponentType } from 'react';
import type { Id } from '@/lib/id';
import { useOnline } from '@/ui/lists/withOnlineStatus';
import { isUsable } from '../downloads/kinds';
import { useDownloadState, useParentId } from './useDownload';

export interface DownloadStatusProps {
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
    const isDownloaded = useDownloadState(({ parentDownloads }) => {
      const download = parentDownloads.get(parentId);
      return download !== undefined && isUsable(download);
    });
    return <Component {...props} online={useOnline()} isDownloaded={isDownloaded} />;
  }
  Wrapper.displayName = `WithDownloadStatus(${Component.displayName || Component.name})`;
  return Wrapper;
}
