/** A browser has none, and warns of every animation that asks for it. */
export const hasNativeDriver: boolean = false;
