import { getCurrentUserId } from '@/members/users/selectors';
import type { RootState } from '@/store/state';

export interface KeptDraft {
  draft: unknown;
  /** Of one site and member. */
  places: readonly string[];
}

/** What was begun, then what was refused later. They last as long as the app runs. */
let allDrafts: readonly KeptDraft[] = [];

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

/** Who has logged in and out again may hand the phone to the next guest. */
export function forgetGuestDrafts() {
  allDrafts = allDrafts.filter(({ places }) => !places.some((place) => place.includes(` by ${GUEST} as `)));
}
