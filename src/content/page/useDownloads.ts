import { useEffect, useEffectEvent, useState } from 'react';
import { t } from '@/i18n';
import { securedAddress } from '@/lib/urls';
import { isAndroid } from '@/platform/os';
import { canShowFile } from '@/platform/webView/fileKinds';
import { useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import { getUrlFileFormat, isInExtensionList } from '@/ui/sharing/fileTypes';
import { previewDocument } from '@/ui/sharing/previewDocument';
import { shareToFiles } from '@/ui/sharing/shareToFiles';
import { knowsMember, type PageSession } from './request';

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

const fileAt = (downloadUrl: string, canShowMIMEType: boolean): Download => ({
  downloadUrl,
  filename: nameOf(downloadUrl),
  canShowMIMEType,
});

/** The files of one page: the one that its address is, and those that it starts to download. */
export function useDownloads(uri: string | undefined, session: PageSession, pop: () => void) {
  const { siteUrl, token } = session;
  const canShow = uri === undefined ? undefined : canShowFile(uri);
  // Known by its address, so the web view isn't asked for it at all.
  const [unshowable] = useState(() => (uri && canShow === false ? fileAt(uri, false) : undefined));
  const [download, setDownload] = useState(unshowable);
  const [onShareLoading, setShareLoading] = useState(Boolean(unshowable));
  const [hasContent, setHasContent] = useState(false);
  // What the page leads to is no longer the menu's.
  const isOfMenu = (url: string) => session.isOfMenu && url === uri;
  const tokenFor = (url: string) => (knowsMember(url, { ...session, isOfMenu: isOfMenu(url) }) ? token : undefined);

  const fetchAndShare = ({ downloadUrl, filename, canShowMIMEType }: Download) =>
    new Promise<void>((end) => {
      // The share sheet stays up much longer than the file takes.
      shareToFiles(downloadUrl, tokenFor(downloadUrl), filename, false, { doneCallback: end }).then(end, () => end());
    }).then(() => {
      setShareLoading(false);
      if (!canShowMIMEType) pop();
    });

  function share(file: Download) {
    setShareLoading(true);
    void fetchAndShare(file);
  }

  function add(downloadUrl: string, canShowMIMEType: boolean) {
    const file = fileAt(downloadUrl, canShowMIMEType);
    setDownload(file);
    if (!canShowMIMEType) share(file);
  }

  const start = useEffectEvent(() => unshowable && fetchAndShare(unshowable));
  useEffect(() => void start(), []);

  const sharePage = useDebouncedPress(() => download && share(download), SHARE_LOCK);
  return {
    /** There is nothing to load: the file is shared instead. */
    isUnshowable: Boolean(unshowable),
    onShareLoading,
    filename: download?.filename,
    share: download && sharePage,
    onLoad: () => {
      setHasContent(true);
      if (uri && canShow) add(uri, true);
    },
    onFileDownload: (given: string) => {
      const url = securedAddress(given, siteUrl);
      // Android tells only of the page itself, and puts what a page hands over into the phone's downloads.
      if (url === uri || isAndroid) return add(url, false);
      const localName = nameOf(url);
      if (isInExtensionList(url)) void previewDocument({ url, localName, t, token: tokenFor(url) });
      else void shareToFiles(url, tokenFor(url), localName, false);
      if (!hasContent) pop();
    },
  };
}
