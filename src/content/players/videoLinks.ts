import { encodeEnt } from '@/lib/text';

/** Every web link in a text; nothing when it has none. */
export const getLinkFromUrl = (text: string): string[] | undefined => text.match(/\bhttps?:\/\/\S+/gi) ?? undefined;

/** The number of a Vimeo video, and after a slash the hash of an unlisted one. */
export const getVimeoId = (link: string): string =>
  link.split('?')[0]!.split('/').slice(3, 5).join('/').replace(/\/$/, '');

/** Vimeo wants a whole link, and editors also write them without a scheme. */
export const vimeoLinkOf = (url: string): string =>
  getLinkFromUrl(url)?.join(',') ?? `https://${url.trim().replace(/^\/+/, '')}`;

/** The query of a link as it stands in HTML, where "&" is written "&amp;". */
export const queryOf = (link: string): Record<string, string | undefined> =>
  Object.fromEntries(new URLSearchParams(/\?([^#]*)/.exec(encodeEnt(link))?.[1]));
