/** Pages that hold nothing but the browser's own player. */
import { escapeHtml } from '@/lib/escape';

interface MediaPage {
  kind: 'audio' | 'video';
  url: string;
  /** One source for each, in this order. */
  types: string[];
  backgroundColor: string;
  width: string;
  head?: string;
}

export function mediaPage({ kind, url, types, backgroundColor, width, head = '' }: MediaPage): string {
  // With a moment to start at, a video shows its first frame before it plays.
  const src = escapeHtml(kind === 'video' ? `${url}#t=0.001` : url);
  const sources = types.map((type) => `<source src="${src}" type="${escapeHtml(type)}">`).join('');
  return `<!DOCTYPE html><html><head>${head}</head><body style="background-color: ${escapeHtml(backgroundColor)};">
<${kind} controls preload="auto" style="width:${escapeHtml(width)};">${sources}Your browser does not support the ${kind} element.</${kind}>
</body></html>`;
}
