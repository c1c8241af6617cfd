/** Headers that the platform refuses from a script, with what goes in their place, if anything; none on phones. */
export const refusedHeaders: Readonly<Record<string, string | undefined>> = {};
