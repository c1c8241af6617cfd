import { makeShownList, type Shown } from './shownList';

/** A notification as the system shows it at the top of the screen. */
export type Banner = { title?: string; message: string; press: () => void };

export const banners = makeShownList<Banner>();

export function pressBanner(banner: Shown<Banner>) {
  banners.remove(banner);
  banner.press();
}
