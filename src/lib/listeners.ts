/** Those who want to hear when something happens. */
export function makeListeners<What = void>() {
  const all = new Set<(what: What) => void>();
  return {
    /** Returns what ends it. */
    add: (listener: (what: What) => void): (() => void) => {
      all.add(listener);
      return () => void all.delete(listener);
    },
    remove: (listener: (what: What) => void) => void all.delete(listener),
    tell: (what: What) => all.forEach((listener) => listener(what)),
    isHeard: () => all.size > 0,
  };
}

/** Listeners of whom the next to come is told the last thing that nobody heard. */
export function makeAwaitedListeners<What>() {
  const { add, tell, isHeard } = makeListeners<What>();
  let unheard: { what: What } | undefined;
  return {
    add: (listener: (what: What) => void): (() => void) => {
      const missed = unheard;
      unheard = undefined;
      if (missed) listener(missed.what);
      return add(listener);
    },
    tell: (what: What) => {
      if (isHeard()) tell(what);
      else unheard = { what };
    },
  };
}
