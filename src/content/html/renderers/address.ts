import { isRefused } from '@/navigation/links/outside';
import type { ElementProps } from '../types';

/** The whole address in an element's `src`, unless it is one that the app doesn't load. */
export function addressOf({ tnode, baseUrl }: ElementProps): string | undefined {
  const src = tnode.attributes.src?.trim();
  if (!src || isRefused(src)) return undefined;
  if (/^[a-z][a-z\d+.-]*:/i.test(src)) return src;
  return URL.canParse(src, baseUrl) ? new URL(src, baseUrl).href : undefined;
}
