/** The addresses that the app handed to the system, the last one at the end. */
export const openedUrls: string[] = [];

/** Opens an address as if a link to it had been pressed: in a new tab that can't reach back into the app. */
export function openTab(url: string, downloadAs?: string) {
  openedUrls.push(url);
  if (typeof document === 'undefined') return;
  const link = document.createElement('a');
  link.href = url;
  link.target = '_blank';
  link.rel = 'noopener noreferrer';
  if (downloadAs) link.download = downloadAs;
  link.click();
}
