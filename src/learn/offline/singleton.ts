const made = new Map<() => unknown, unknown>();

/** Gives the getter of an object that is made on first use and lives as long as the process. */
export function singleton<Made>(make: () => Made): () => Made {
  return () => {
    if (!made.has(make)) made.set(make, make());
    return made.get(make) as Made;
  };
}

/** For tests, which start the app many times in one process. */
export function forgetSingletons() {
  for (const one of made.values()) (one as { destroy?: () => void }).destroy?.();
  made.clear();
}
