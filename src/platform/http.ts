/** Headers that the platform sets itself and refuses from a script; none on phones. */
export const refusedHeaders: readonly string[] = [];
