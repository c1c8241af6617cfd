import { useEffect, useEffectEvent, useState } from 'react';
import { t } from '@/i18n';
import { securedAddress } from '@/lib/urls';
import { isAndroid, isIos } from '@/platform/os';
import { openUrl, type Answer } from '@/platform/transfer';
import { canShowFile } from '@/platform/webView/fileKinds';
import { useDebouncedPress } from '@/ui/buttons/DebouncedTouchable';
import { ownSiteHeaders, siteHeaders } from '@/ui/images';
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
/** A page begins sooner, unless the network is slow. */
const PATIENCE = 3500;

/** What Android's web views hand to the system in place of showing it. */
const isDownload = ({ headers }: Pick<Answer, 'headers'>) =>
  /^\s*attachment/i.test(headers['content-disposition'] ?? '') ||
  !/^\s*($|text\/|image\/|audio\/|video\/|application\/(xhtml|xml|json))/i.test(headers['content-type'] ?? '');

async function leadsToDownload(url: string, headers?: Record<string, string>): Promise<boolean> {
  const request = new AbortController();
  try {
    return isDownload(await openUrl(url, headers ?? {}, request.signal));
  } finally {
    request.abort();
  }
}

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
  const [hasBegun, setHasBegun] = useState(false);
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

  // Android's web views don't tell that an address was a file's after all: they just stay blank.
  const isWaiting = isAndroid && uri !== undefined && canShow === undefined && !hasBegun;
  const headersOf = session.isOfMenu ? ownSiteHeaders : siteHeaders;
  const isFile = useEffectEvent(async () => isWaiting && leadsToDownload(uri, headersOf(uri, session)));
  // It may have begun after all.
  const takeAsFile = useEffectEvent(() => isWaiting && add(uri, false));
  useEffect(() => {
    if (!isWaiting) return undefined;
    const look = async () => {
      if (await isFile().catch(() => false)) takeAsFile();
    };
    const timer = setTimeout(() => void look(), PATIENCE);
    return () => clearTimeout(timer);
  }, [isWaiting]);

  const sharePage = useDebouncedPress(() => download && share(download), SHARE_LOCK);
  return {
    /** There is nothing to load: the file is shared instead. */
    isUnshowable: Boolean(unshowable),
    onShareLoading,
    filename: download?.filename,
    share: download && sharePage,
    onLoadStart: () => setHasBegun(true),
    onLoad: () => {
      setHasContent(true);
      if (uri && canShow) add(uri, true);
    },
    onFileDownload: (given: string) => {
      const url = securedAddress(given, siteUrl);
      if (url === uri) return add(url, false);
      const localName = nameOf(url);
      if (isIos && isInExtensionList(url)) void previewDocument({ url, localName, t, token: tokenFor(url) });
      else if (isIos) void shareToFiles(url, tokenFor(url), localName, false);
      if (!hasContent) pop();
    },
  };
}
