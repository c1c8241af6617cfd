import { getOwner, isSameOwner, type Owner } from '@/learn/offline/owner';
import { oneByOne } from '@/platform/database/turns';
import type { ActionOf } from '@/store/action';
import { getStoredJsonItem, saveStoredJsonItem } from '@/store/persistence/storage';
import type { RootState } from '@/store/state';

const KEY = 'unsentQuizzes';

type Completion = Omit<ActionOf<'QUIZ_COMPLETE_REQUEST'>, 'type'>;
type Unsent = Record<string, { owner: Owner; completion: Completion }>;

const underWay = new Set<string>();
const inTurn = oneByOne();

/** JSON turns what is missing in a list into null, which the site would take for an answer. */
const withoutLists = (_key: string, value: unknown): unknown =>
  Array.isArray(value) ? Object.assign({}, value) : value;

const change = (edit: (unsent: Unsent) => void) =>
  void inTurn(async () => {
    const unsent = await getStoredJsonItem<Unsent>(KEY);
    edit(unsent);
    await saveStoredJsonItem(KEY, unsent);
  }).catch(() => undefined);

/** Keeps answers that nobody can hand in again: the phone may end the app before the site has them. */
export function trackAnswers(state: RootState, completion: Completion) {
  const owner = getOwner(state);
  const id = [owner.siteId, owner.userId, completion.quizId].join('-');
  underWay.add(id);
  return {
    keep: () =>
      change((unsent) => {
        unsent[id] = { owner, completion: JSON.parse(JSON.stringify(completion, withoutLists)) as Completion };
      }),
    forget: () => change((unsent) => delete unsent[id]),
    /** In its turn, so that what has just arrived isn't found once more. */
    end: () => void inTurn(async () => underWay.delete(id)),
  };
}

/** What the last run of the app has left of this member's. */
export async function findUnsentAnswers(state: RootState): Promise<Completion[]> {
  const unsent = await inTurn(() => getStoredJsonItem<Unsent>(KEY)).catch((): Unsent => ({}));
  return Object.entries(unsent)
    .filter(([id, { owner }]) => !underWay.has(id) && isSameOwner(owner, getOwner(state)))
    .map(([, { completion }]) => completion);
}
