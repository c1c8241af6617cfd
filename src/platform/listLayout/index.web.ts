/** Stands in the browser for the file by which the list library measures a list: see metro.config.js. */
import { measureFirstChildLayout as measure } from '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web';

export * from '@shopify/flash-list/dist/recyclerview/utils/measureLayout.web';

/**
 * A screen that steps back behind a sheet is drawn smaller. Unlike the phones, the browser counts that as its size, so
 * rows that were loaded meanwhile would stay narrow.
 */
export function measureFirstChildLayout(rows: HTMLElement, list: HTMLElement) {
  const isScaled = Math.abs(list.getBoundingClientRect().width - list.offsetWidth) > 1;
  if (!isScaled) return measure(rows, list);
  const layout = { x: 0, y: 0, width: rows.offsetWidth, height: rows.offsetHeight };
  for (let at: Element | null = rows; at instanceof HTMLElement && at !== list; at = at.offsetParent) {
    layout.x += at.offsetLeft;
    layout.y += at.offsetTop;
  }
  return layout;
}
