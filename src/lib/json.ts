/**
 * Tells whether a text is valid JSON by parsing it and dropping the result, so a bare `12` or
 * `null` passes too.
 */
export const isJsonString = (text: string): boolean => {
  try {
    JSON.parse(text);
    return true;
  } catch {
    return false;
  }
};
