/** Alt and a letter, on every keyboard, fake something that happens to the phone. */
export function onAlt(letter: string, happen: () => void) {
  if (typeof document === 'undefined') return;
  document.addEventListener('keydown', ({ altKey, code }) => altKey && code === `Key${letter}` && happen());
}
