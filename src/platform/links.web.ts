import type * as Phone from './links';
import { showPermissionSettings } from './permissions.web';
import { prompt } from './alert';
import { onAlt } from './standIns/shortcut';
import { openTab } from './standIns/tabs';
import { trait } from './standIns/traits';

const opensOutside = /^(https?|mailto|tel|sms):/i;

export const canOpenUrl: typeof Phone.canOpenUrl = async (url) => opensOutside.test(url);

export const openUrl: typeof Phone.openUrl = async (url) => {
  // In an async function this rejects the promise instead of throwing at the caller. `MAILTO:`
  // passes, `/events` doesn't.
  if (!opensOutside.test(url)) throw new Error(`Could not open URL '${url}'`);
  openTab(url);
};

export const ExternalLinker: typeof Phone.ExternalLinker = { openInBrowser: openUrl };

/**
 * `||` makes an empty trait count as no link too.
 */
export const getInitialUrl: typeof Phone.getInitialUrl = async () => trait('link') || null;

/**
 * In a set, a function that is added twice is still called once for a link, and the first removal
 * ends it.
 */
const listeners = new Set<(url: string) => void>();

export const onUrl: typeof Phone.onUrl = (listener) => {
  listeners.add(listener);
  return () => void listeners.delete(listener);
};

/** Someone opens a link to the running app. */
export const playLink = (url: string) => listeners.forEach((listener) => listener(url));

export const openSettings: typeof Phone.openSettings = showPermissionSettings;

onAlt('L', () =>
  prompt('Open a link', 'As if it had been pressed in another app', [
    { text: 'Cancel', style: 'cancel' },
    { text: 'Open', onPress: (url = '') => playLink(url) },
  ]),
);
