/** Outside text made harmless for its place in a page that the app builds. */

const references: Record<string, string> = { '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;', "'": '&#39;' };

/** For text between tags and for an attribute's value between quotes. */
export const escapeHtml = (text: string): string => text.replace(/[&<>"']/g, (sign) => references[sign]!);

/** The value as a script writes it, a text with its quotes. Nothing in it can end the script element around it. */
export const toScriptLiteral = (value: unknown): string =>
  (JSON.stringify(value) ?? 'undefined').replace(
    /[<\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  );
