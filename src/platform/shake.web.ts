const listeners = new Set<() => void>();

export function onShake(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** As if the phone had been shaken. */
export const playShake = () => listeners.forEach((listener) => listener());

// Alt and S together, on every keyboard.
if (typeof document !== 'undefined') {
  document.addEventListener('keydown', ({ altKey, code }) => altKey && code === 'KeyS' && playShake());
}
