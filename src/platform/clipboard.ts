/**
 * Copying keeps nothing here, and reading resolves to an empty text.
 */
export async function copyText(_text: string): Promise<void> {}

export async function readCopiedText(): Promise<string> {
  return '';
}
