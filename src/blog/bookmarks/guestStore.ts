import type { BlogPost } from '@/api/records';
import { getStoredJsonItem, saveStoredJsonItem } from '@/store/persistence/storage';
import type { RootState } from '@/store/state';

/** A post's id means something on its own site only. */
const keyOf = ({ config }: RootState) => `GUEST_BOOKMARKS:${config.server_url}`;

/** The posts that a guest has saved on this phone, the latest first. A damaged entry counts as empty. */
export async function readGuestPosts(state: RootState): Promise<BlogPost[]> {
  const stored = await getStoredJsonItem<{ post?: BlogPost[] }>(keyOf(state)).catch(() => undefined);
  return Array.isArray(stored?.post) ? stored.post : [];
}

let lastChange: Promise<unknown> = Promise.resolve();

/** Changes run one after the other, or two quick ones would undo each other. */
export function changeGuestPosts(state: RootState, change: (posts: BlogPost[]) => BlogPost[]) {
  const done = lastChange.then(async () =>
    saveStoredJsonItem(keyOf(state), { post: change(await readGuestPosts(state)) }),
  );
  lastChange = done.catch(() => {});
  return done;
}
