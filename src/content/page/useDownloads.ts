import { useEffect, useEffectEvent, useState } from 'react';
import { t } from '@/i18n';
import { isSameSite } from '@/lib/urls';
import { isIos } from '@/platform/os';
import { canShowFile } from '@/platform/webView/fileKinds';
import { useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import { getUrlFileFormat, isInExtensionList } from '@/ui/sharing/fileTypes';
import { previewDocument } from '@/ui/sharing/previewDocument';
import { shareToFiles } from '@/ui/sharing/shareToFiles';
import type { PageSession } from './request';

interface Download {
  downloadUrl: string;
  filename: string;
  canShowMIMEType: boolean;
}

const SHARE_LOCK = 500;

function nameOf(url: string): string {
  const name = getUrlFileFormat(url)?.filename || 'download';
  try {
    return decodeURIComponent(name).replace(/[/\\]/g, '-');
  } catch {
    return name;
  }
}

/** The files of one page: the one that its address is, and those that it starts to download. */
export function useDownloads(uri: string | undefined, { siteUrl, token }: PageSession, pop: () => void) {
  const [download, setDownload] = useState<Download>();
  const [onShareLoading, setShareLoading] = useState(false);
  const [hasContent, setHasContent] = useState(false);
  const tokenFor = (url: string) => (isSameSite(url, siteUrl) ? token : undefined);
  const canShow = uri === undefined ? undefined : canShowFile(uri);

  async function share({ downloadUrl, filename, canShowMIMEType }: Download) {
    setShareLoading(true);
    await new Promise<void>((end) => {
      // The share sheet stays up much longer than the file takes.
      shareToFiles(downloadUrl, tokenFor(downloadUrl), filename, false, { doneCallback: end }).then(end, () => end());
    });
    setShareLoading(false);
    if (!canShowMIMEType) pop();
  }

  function add(downloadUrl: string, canShowMIMEType: boolean) {
    const file = { downloadUrl, filename: nameOf(downloadUrl), canShowMIMEType };
    setDownload(file);
    if (!canShowMIMEType) void share(file);
  }

  const start = useEffectEvent(() => uri && canShow === false && add(uri, false));
  useEffect(() => void start(), []);

  const sharePage = useDebouncedPress(() => download && share(download), SHARE_LOCK);
  return {
    /** There is nothing to load: the file is shared instead. */
    isUnshowable: canShow === false,
    onShareLoading,
    filename: download?.filename,
    share: download && sharePage,
    onLoad() {
      setHasContent(true);
      if (uri && canShow) add(uri, true);
    },
    onFileDownload(url: string) {
      if (url === uri) return add(url, false);
      const localName = nameOf(url);
      if (isIos && isInExtensionList(url)) void previewDocument({ url, localName, t, token: tokenFor(url) });
      else if (isIos) void shareToFiles(url, tokenFor(url), localName, false);
      if (!hasContent) pop();
    },
  };
}
