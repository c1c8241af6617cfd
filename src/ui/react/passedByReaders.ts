/**
 * For what only fingers need, such as a larger area to press, or what a screen reader hears anyway: it passes over the
 * view, but not over what is in it. `accessible` does that on iPhones only; Android finds whatever can be pressed.
 */
export const passedByReaders = {
  accessible: false,
  focusable: false,
  tabIndex: -1,
  importantForAccessibility: 'no',
} as const;
