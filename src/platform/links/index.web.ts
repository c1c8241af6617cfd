import type * as Phone from './index';
import { showPermissionSettings } from '../permissions/index.web';
import { prompt } from '../alert';
import { isAndroid } from '../os';
import { makeAwaitedListeners } from '@/lib/listeners';
import { onAlt } from '../standIns/shortcut';
import { openTab } from '../standIns/tabs';
import { setTraits, trait } from '../standIns/traits';

const declared = /^(https?|mailto|tel|sms|itms-apps|market):/i;
/** The phone has apps for these, but tells only of what the build has declared. */
const undeclared = /^(whatsapp|tg|geo):/i;

/** A browser has no store app, so it shows the store's web page. */
const inBrowser = (url: string) =>
  url.replace(/^itms-apps:/i, 'https:').replace(/^market:\/\//i, 'https://play.google.com/store/apps/');

export const canOpenUrl: typeof Phone.canOpenUrl = async (url) => declared.test(url);

export const openUrl: typeof Phone.openUrl = async (url) => {
  if (!declared.test(url) && !undeclared.test(url)) throw new Error(`Could not open URL '${url}'`);
  openTab(inBrowser(url));
};

export const ExternalLinker: typeof Phone.ExternalLinker = { openInBrowser: openUrl };

export const getInitialUrl: typeof Phone.getInitialUrl = async () => trait('link') || null;

const listeners = makeAwaitedListeners<string>();

export const onUrl: typeof Phone.onUrl = listeners.add;

/** Someone opens a link to the running app, which Android names from then on as the one that opened it. */
export function playLink(link: string) {
  if (isAndroid) setTraits({ link });
  listeners.tell(link);
}

export const openSettings: typeof Phone.openSettings = showPermissionSettings;

onAlt('L', () =>
  prompt('Open a link', 'As if it had been pressed in another app', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Open', onPress: (url = '') => playLink(url) },
  ]),
);
