/**
 * Takes a text to copy and drops it, resolving without a value.
 */
export async function copyText(_text: string): Promise<void> {}
