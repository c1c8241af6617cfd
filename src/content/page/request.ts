/** How the page screen asks for a page, and what it puts into it. */
import { escapeHtml } from '@/lib/escape';
import { isSameSite, mayCarryToken, securedAddress } from '@/lib/urls';
import { isRefusedByPhone } from '@/navigation';
import { getUrlFileFormat } from '@/ui/sharing/fileTypes';
import { mediaPage } from '../webView/mediaPages';
import { sendMessageToApp } from '../webView/scripts';

export interface PageSession {
  siteUrl: string;
  token?: string;
  /** An administrator sees the site as another member. */
  isViewingAs: boolean;
}

/** The site shows a page of its own without its header and menus. */
export function requestAddress(url: string, siteUrl: string): string {
  // Most other sites have a secure address too.
  if (!isSameSite(url, siteUrl)) return isRefusedByPhone(url) ? url.replace(/^\s*http:/i, 'https:') : url;
  const address = new URL(securedAddress(url, siteUrl));
  address.searchParams.set('mobile-page-mode', '1');
  return address.href;
}

export function pageSource(url: string, { siteUrl, token, isViewingAs }: PageSession) {
  const uri = requestAddress(url, siteUrl);
  const headers = mayCarryToken(uri, siteUrl)
    ? { accessToken: token ?? '', pagemode: 'template', ...(isViewingAs && { switchuser: 'true' }) }
    : undefined;
  if (!url.endsWith('.mp3')) return { uri, headers };
  const types = ['audio/ogg', 'audio/mpeg'];
  const head = `<title>${escapeHtml(getUrlFileFormat(url)?.filename ?? '')}</title>`;
  return { html: mediaPage({ kind: 'audio', url, types, head, backgroundColor: '#666666', width: '100%' }), headers };
}

export const titleScript = (): string => `setTimeout(function () {
  var element = document.getElementById('plexarn-title');
  document.body.style.height = '';
  ${sendMessageToApp()}
  sendMessageToApp(element ? element.innerHTML : document.title);
}, 0);`;

/** Nothing but a colour gets into the rule. */
export const backgroundCss = (color: string | undefined): string =>
  color && /^[#\w\s(),.%/-]+$/.test(color) ? `html { background-color: ${color}; }` : '';
