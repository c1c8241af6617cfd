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
  };
}
