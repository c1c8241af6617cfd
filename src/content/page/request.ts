/** How the page screen asks for a page, and what it puts into it. */
import { escapeHtml } from '@/lib/escape';
import { decode, isSameSite, mayCarryOwnToken, mayCarryToken } from '@/lib/urls';
import { loadableAddress } from '@/store/config';
import { getUrlFileFormat } from '@/ui/sharing/fileTypes';
import { mediaPage } from '../webView/mediaPages';
import { sendMessageToApp } from '../webView/scripts';

export interface PageSession {
  siteUrl: string;
  token?: string;
  /** An administrator sees the site as another member. */
  isViewingAs: boolean;
  /** The site's own menu leads to the page, perhaps into the administration, where no link of a text has the session. */
  isOfMenu?: boolean;
}

/** Whether the site may know the member there. */
export const knowsMember = (url: string, { siteUrl, isOfMenu }: PageSession): boolean =>
  (isOfMenu ? mayCarryOwnToken : mayCarryToken)(url, siteUrl);

/** The site shows a page of its own without its header and menus. */
export function requestAddress(url: string, siteUrl: string): string {
  const loadable = loadableAddress(url, siteUrl);
  if (!isSameSite(url, siteUrl)) return loadable;
  const address = new URL(loadable);
  address.searchParams.set('mobile-page-mode', '1');
  return address.href;
}

export function pageSource(url: string, session: PageSession) {
  const { siteUrl, token, isViewingAs } = session;
  const uri = requestAddress(url, siteUrl);
  const headers = knowsMember(uri, session)
    ? { accessToken: token ?? '', pagemode: 'template', ...(isViewingAs && { switchuser: 'true' }) }
    : undefined;
  if (!url.endsWith('.mp3')) return { uri, headers };
  const types = ['audio/ogg', 'audio/mpeg'];
  const head = `<title>${escapeHtml(decode(getUrlFileFormat(url)?.filename ?? ''))}</title>`;
  return { html: mediaPage({ kind: 'audio', url, types, head, backgroundColor: '#666666', width: '100%' }), headers };
}

export const titleScript = (): string => `setTimeout(function () {
  var element = document.getElementById('plexarn-title');
  document.body.style.height = '';
  ${sendMessageToApp()}
  sendMessageToApp(element ? element.innerHTML : document.title);
}, 0);`;

/**
 * Says whether a finger may scroll something else in the page than the page itself. What nobody sees or touches doesn't
 * count, such as a closed menu or the frame of a counter. A press may open one, so it looks again then. A page that
 * somebody has typed into counts too, as a reload would lose the text.
 */
export const innerScrollScript = `setTimeout(function () {
  function tell() {
    // Android runs this again after a link within the page, so the window remembers.
    var scrollsInside = window.isTypedIn || Array.prototype.some.call(document.querySelectorAll('body *'), function (box) {
      var isFrameOrField = /^(iframe|textarea)$/i.test(box.tagName);
      if (box.clientHeight < 20 || (!isFrameOrField && box.scrollHeight - box.clientHeight <= 20)) return false;
      // Older web views can't tell.
      if (box.checkVisibility && !box.checkVisibility({ checkOpacity: true, checkVisibilityCSS: true })) return false;
      var place = box.getBoundingClientRect();
      if (place.right <= 0 || place.left >= innerWidth || place.bottom + scrollY <= 0) return false;
      var style = getComputedStyle(box);
      return style.pointerEvents !== 'none' && (isFrameOrField || /auto|scroll/.test(style.overflowY));
    });
    window.ReactNativeWebView.postMessage(JSON.stringify({ scrollsInside: scrollsInside }));
  }
  tell();
  // Menus slide in and out for a moment.
  addEventListener('click', function () { setTimeout(tell, 400); setTimeout(tell, 1000); }, true);
  addEventListener('input', function () {
    if (!window.isTypedIn) setTimeout(tell);
    window.isTypedIn = true;
  }, true);
}, 0);`;

/** Nothing but a colour gets into the rule. */
export const backgroundCss = (color: string | undefined): string =>
  color && /^[#\w\s(),.%/-]+$/.test(color) ? `html { background-color: ${color}; }` : '';
