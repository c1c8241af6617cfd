/** Calls at each shake of the phone. Returns what ends it. */
export function onShake(_listener: () => void): () => void {
  return () => {};
}

/** As if the phone had been shaken. */
export function shake(): void {}
