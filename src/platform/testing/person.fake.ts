import { loggedEvents } from '../analytics/index.web';
import { exits, pressBack } from '../backButton/index.web';
import { playLink } from '../links/index.web';
import { asked, resetPickers, willPick, willPickDocuments } from './pickers.fake';
import { playPush, playPushToken } from '../push/index.web';
import { banners, pressBanner } from '../standIns/banners';
import { forgetKept, recall } from '../standIns/kept';
import { openedUrls } from '../standIns/tabs';
import { resetTraits, setTraits } from '../standIns/traits';
import { closeAlerts } from '../standIns/testing';
import { injectedScripts } from '../webView/index.fake';

/** What the person with the phone does and sees beside the app. */
export const person = {
  /** Biometrics and permissions as standIns/traits.ts names them. */
  setTraits,

  /** The next pick gives these, or fails with a code; without it the picker is closed. */
  willPick,
  willPickDocuments,
  /** What pickers were asked for. */
  asked,

  /** Android's back button; false when nothing in the app took the press. */
  pressBack,
  /** How often the app has ended itself. */
  exits,

  /** Someone presses a link to the app. */
  openLink: playLink,
  /** The addresses and files that the app handed to the system. */
  openedUrls,

  /** A push message arrives: in the app, or as a notification while it isn't in front. */
  push: playPush,
  refreshPushToken: playPushToken,
  pushTopics: () => recall<string[]>('topics', []),
  notifications: () => banners.all().map(({ title, message }) => ({ title, message })),
  pressNotification(message: string) {
    const banner = banners.all().find((shown) => shown.message === message);
    if (!banner) throw new Error(`No notification "${message}"`);
    pressBanner(banner);
  },
  badgeNumber: () => recall('badge', 0),

  /** What the analytics service was told. */
  loggedEvents,
  /** The scripts that the app ran in loaded web pages. */
  injectedScripts,
};

export function resetPerson() {
  closeAlerts();
  banners.clear();
  resetTraits();
  resetPickers();
  forgetKept();
  exits.count = 0;
  for (const list of [openedUrls, loggedEvents, injectedScripts]) list.length = 0;
}
