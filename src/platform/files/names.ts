/** The address of a file in a folder whose address ends with a slash. A name from outside can't lead out of it. */
export function fileIn(directory: string, name: string): string {
  const harmless = name.replace(/[/\\\0]/g, '_').replace(/^\.+$/, '_');
  return `${directory}${encodeURIComponent(harmless)}`;
}
