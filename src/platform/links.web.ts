import type * as Phone from './links';
import { showPermissionSettings } from './permissions.web';
import { onArrival } from './standIns/arrivals';
import { openTab } from './standIns/tabs';
import { trait } from './standIns/traits';

const opensOutside = /^(https?|mailto|tel|sms):/i;

export const canOpenUrl: typeof Phone.canOpenUrl = async (url) => opensOutside.test(url);

export const openUrl: typeof Phone.openUrl = async (url) => {
  if (!opensOutside.test(url)) throw new Error(`Could not open URL '${url}'`);
  openTab(url);
};

export const getInitialUrl: typeof Phone.getInitialUrl = async () => trait('link') || null;

export const onUrl: typeof Phone.onUrl = (listener) => onArrival('link', listener);

export const openSettings: typeof Phone.openSettings = showPermissionSettings;
