/** What leaves the app: for the browser, the telephone, the mail program or another app. */
import { t } from '@/i18n';
import { securedAddress } from '@/lib/urls';
import { canOpenUrl, ExternalLinker, openUrl } from '@/platform/links';
import { isAndroid, select } from '@/platform/os';
import { buildConfig, loadableAddress } from '@/store/config';
import { globalStore } from '@/store/lifecycle/globalStore';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { openPageScreen, type Target } from '../openScreens';

/** Links of the site must run no script and open no file. Browsers read such a scheme also with blanks in it. */
export const isRefused = (url: string) => /^(javascript|data|file):/i.test(url.replace(/[\s\p{Cc}]/gu, ''));

const webAddress = /^((https?|ftp):\/\/)?[\w-]+\.[\w-]([\w.,@?^=%&:/~+#-]*[\w@?^=%&/~+#-])?$/;

/** Whether a link is for another app, and no web address. */
export const isLinkable = (url: string): boolean => !/^https?:/i.test(url) && !webAddress.test(url);

/** Whether a link names another app by its scheme, as in "mailto:a@b.example?subject=Seeds": no web page shows that. */
export const isForOtherApp = (url: string): boolean => /^[a-z][a-z\d+.-]*:/i.test(url) && isLinkable(url);

const storePages = select({ ios: ['apps.apple.com', 'itunes.apple.com'], android: ['play.google.com'] });
const parts = ['ical=1', 'zoom.us', ...storePages];
const numberOrMail = /^(tel|sms|mailto):\+?\d/;
const mailAddress = /[a-z\d._%+-]@[a-z\d.-]+\.[a-z]{2,}$/i;

/** Whether both phones refuse to load a page inside the app, since it isn't encrypted. Their browsers show it. */
export const isRefusedByPhone = (url: string): boolean => {
  const siteUrl = globalStore?.getState().config.server_url ?? buildConfig.server_url;
  return loadableAddress(url, siteUrl) !== securedAddress(url, siteUrl);
};

/** Whether a link is of no use inside the app: calls, mails, calendars, meetings and the phone's store. */
export const shouldOpenInExternalBrowser = (url: string): boolean =>
  numberOrMail.test(url) || mailAddress.test(url) || parts.some((part) => url.includes(part)) || isRefusedByPhone(url);

/** "intent://a.example/b#Intent;scheme=https;end" is for Android's browsers, and no app opens it as it is. */
const addressOfIntent = (url: string) => url.replace(/^intent:(.*)#Intent;(?:.*;)?scheme=([^;]+);.*/i, '$2:$1');

const open = async (link: string) => {
  const url = addressOfIntent(link);
  if (isRefused(url)) return;
  const isKnown = await canOpenUrl(url).catch(() => false);
  // The phone tells only of the schemes that the build has declared. Whether another one has an app shows when it opens.
  if (!isKnown && !isForOtherApp(url)) return;
  if (isAndroid && !isLinkable(url) && !shouldOpenInExternalBrowser(url)) return ExternalLinker.openInBrowser(url);
  await openUrl(url).catch(({ message }: Error) => {
    if (isAndroid && isKnown) AppAlert.alert(`${t('linking:failedMessage')}${message}`);
  });
};

/** Opens a link outside the app, where anything can. */
export const openLinkUrl = (url: string): void => void open(url).catch(() => undefined);

export const unsupportedLinkAlert = () => AppAlert.alert(t('common:unsupportedLinkAlertTitle'));

const youtubeSignIn = 'youtube.com/signin';
/** Where a player's own buttons lead. */
const besidesVideo = [
  'google.com/share',
  'twitter.com/intent/tweet',
  'facebook.com/dialog/share',
  'youtube.com/watch',
  youtubeSignIn,
  'youtube.com/channel',
  'watch-later',
  '//vimeo.com',
  'login/like',
  'share/tumblr',
  'mailto:',
];

/** Keeps a web page's player on its video: what its buttons lead to opens elsewhere. Tells whether the page may load. */
export const handleVideoRequest = ({ url = '' }: { url?: string }, navigation: Target): boolean => {
  const isLink = url.startsWith('http') || url.includes('mailto:');
  if (!isLink || !besidesVideo.some((part) => url.includes(part))) return true;
  if (url.includes(youtubeSignIn)) openPageScreen(navigation, url);
  else if (!isRefused(url)) void openUrl(url).catch(() => undefined);
  return false;
};
