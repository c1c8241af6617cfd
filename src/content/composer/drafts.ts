import { makeListeners } from '@/lib/listeners';
import { getCurrentUserId } from '@/members/users/selectors';
import { reportError } from '@/platform/crash';
import { findPickedCopy } from '@/platform/mediaPicker/copies';
import { getReadableJsonItem, saveStoredJsonItem } from '@/store/persistence/storage';
import type { RootState } from '@/store/state';

export interface KeptDraft {
  draft: unknown;
  /** Of one site and member. */
  places: readonly string[];
  /** On its way to the site: nobody finds it, unless the app ends before the site has answered. */
  isSending?: boolean;
}

const ENTRY = 'drafts';
/** The oldest make place, so that they don't grow with the years. */
const MOST = 100;

/** What was begun, then what was refused later. */
let allDrafts: readonly KeptDraft[] = [];
/** Written before the stored ones are read, the entry would lose them. */
let isStored = false;

/** Told when the site has saved an edit whose form was left before. */
export const lateSaves = makeListeners();

const GUEST = 'a guest';
const isGuests = ({ places }: KeptDraft) => places.some((place) => place.includes(` by ${GUEST} as `));

function setDrafts(drafts: readonly KeptDraft[]) {
  allDrafts = drafts.slice(-MOST);
  // What guests write lasts as long as the app runs: nobody knows who is the next one.
  const stored = allDrafts.filter((draft) => !isGuests(draft));
  if (isStored) saveStoredJsonItem(ENTRY, { drafts: stored }).catch((error: unknown) => reportError(error));
}

/** An attachment that isn't uploaded yet lies where the phone keeps what was picked. */
const withFoundFiles = (drafts: KeptDraft[]): KeptDraft[] =>
  JSON.parse(JSON.stringify(drafts), (_, value: unknown) =>
    typeof value === 'string' && value.startsWith('file:') ? findPickedCopy(value) : value,
  );

/** Whether something that was begun needs this file. */
export const isInDraft = (uri: string) => JSON.stringify(allDrafts).includes(uri);

/** At the start of the app, which the phone may have ended while somebody was writing. */
export async function restoreDrafts() {
  const { drafts = [] } = await getReadableJsonItem<{ drafts?: KeptDraft[] }>(ENTRY);
  allDrafts = [
    ...withFoundFiles(drafts).map(({ draft, places }) => ({ draft, places })),
    ...allDrafts.filter(isGuests),
  ];
  isStored = true;
}

/** What an administrator writes while viewing as another member isn't that member's. */
export const ownerIn = (state: RootState) =>
  `${state.auth.user?.user_id ?? GUEST} as ${getCurrentUserId(state)} of ${state.config.server_url}`;

/** The places of one member, without those that there aren't. */
export const placesBy = (owner: string, places: readonly (string | undefined)[]) =>
  places.flatMap((place) => (place ? [`${place} by ${owner}`] : []));

export const findDraft = (places: readonly string[]) =>
  allDrafts.findLast((kept) => !kept.isSending && kept.places.some((place) => places.includes(place)));

export function replaceDraft(last: KeptDraft | undefined, next: KeptDraft | undefined) {
  if (last || next) setDrafts([...allDrafts.filter((other) => other !== last), ...(next ? [next] : [])]);
}

/** For what a form holds in the store, which forgets it with the session. The form finds it by `useDraft`. */
export function keepDraft(state: RootState, place: string, draft: unknown) {
  const places = placesBy(ownerIn(state), [place]);
  replaceDraft(findDraft(places), draft === undefined ? undefined : { draft, places });
}

/** Who has logged in and out again may hand the phone to the next guest. */
export function forgetGuestDrafts() {
  allDrafts = allDrafts.filter((draft) => !isGuests(draft));
}
