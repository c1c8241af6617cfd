import { makeListeners } from '@/lib/listeners';

export type Shown<T> = T & { id: number };

/** Things that stand over the app: what is added is drawn until it is removed. */
export function makeShownList<T extends object>() {
  let lastId = 0;
  let all: readonly Shown<T>[] = [];
  const listeners = makeListeners();

  function change(next: readonly Shown<T>[]) {
    all = next;
    listeners.tell();
  }

  return {
    all: () => all,
    add: (item: T): Shown<T> => {
      lastId += 1;
      const shown = { ...item, id: lastId };
      change([...all, shown]);
      return shown;
    },
    remove: ({ id }: Shown<T>) => change(all.filter((other) => other.id !== id)),
    clear: () => change([]),
    onChange: listeners.add,
  };
}
