import { makeListeners } from '@/lib/listeners';
import { getCurrentUserId } from '@/members/users/selectors';
import type { RootState } from '@/store/state';

export interface KeptDraft {
  draft: unknown;
  /** Of one site and member. */
  places: readonly string[];
}

/** What was begun, then what was refused later. They last as long as the app runs. */
let allDrafts: readonly KeptDraft[] = [];

/** Told when the site has saved an edit whose form was left before. */
export const lateSaves = makeListeners();

const GUEST = 'a guest';

/** What an administrator writes while viewing as another member isn't that member's. */
export const ownerIn = (state: RootState) =>
  `${state.auth.user?.user_id ?? GUEST} as ${getCurrentUserId(state)} of ${state.config.server_url}`;

/** The places of one member, without those that there aren't. */
export const placesBy = (owner: string, places: readonly (string | undefined)[]) =>
  places.flatMap((place) => (place ? [`${place} by ${owner}`] : []));

export const findDraft = (places: readonly string[]) =>
  allDrafts.findLast((kept) => kept.places.some((place) => places.includes(place)));

export function replaceDraft(last: KeptDraft | undefined, next: KeptDraft | undefined) {
  allDrafts = [...allDrafts.filter((other) => other !== last), ...(next ? [next] : [])];
}

/** For what a form holds in the store, which forgets it with the session. The form finds it by `useDraft`. */
export function keepDraft(state: RootState, place: string, draft: unknown) {
  const places = placesBy(ownerIn(state), [place]);
  replaceDraft(findDraft(places), draft === undefined ? undefined : { draft, places });
}

/** Who has logged in and out again may hand the phone to the next guest. */
export function forgetGuestDrafts() {
  allDrafts = allDrafts.filter(({ places }) => !places.some((place) => place.includes(` by ${GUEST} as `)));
}
