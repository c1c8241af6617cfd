import { isObject, tidyJson } from '@/api';
import { hashFunction } from '../config';
import type { AppPageBlock, NativeBlock, QuickLink } from '@/api/records';
import { remember, rememberRecord } from '@/lib/remember';

/** The blocks that app pages and native content are made of; custom code may know more. */
export const BlockTypes = Object.freeze({
  PLEXARN_QUICK_LINKS: 'tqapp/qlinks',
  PLEXARN_TOPICS: 'tqapp/topics',
  PLEXARN_FORUMS: 'tqapp/forums',
  PLEXARN_GROUPS: 'tqapp/groups',
  PLEXARN_POSTS: 'tqapp/posts',
  PLEXARN_COURSES: 'tqapp/courses',
  PLEXARN_MEMBERS: 'tqapp/members',
  PLEXARN_NOTIFICATIONS: 'tqapp/notifications',
  PLEXARN_PROFILE: 'tqapp/profile',
  PLEXARN_ACTIVITY: 'tqapp/activity',
  PLEXARN_H5P: 'tqapp/h5p',
  PLEXARN_COLUMNS: 'core/columns',
  PLEXARN_HEADER: 'core/heading',
  PLEXARN_IMAGE: 'core/image',
  PLEXARN_PARAGRAPH: 'core/paragraph',
  PLEXARN_LIST: 'core/list',
  PLEXARN_QUOTE: 'core/quote',
  PLEXARN_VIDEO: 'core/video',
  PLEXARN_HTML: 'core/html',
  PLEXARN_AUDIO: 'core/audio',
  PLEXARN_COVER: 'core/cover',
  PLEXARN_TABLE: 'core/table',
  PLEXARN_BUTTON: 'core/button',
  PLEXARN_GALLERY: 'core/gallery',
  PLEXARN_MEDIA: 'core/media-text',
  CORE_CODE: 'core/code',
  CORE_PULLQUOTE: 'core/pullquote',
  CORE_PREFORMATTED: 'core/preformatted',
  CORE_VERSE: 'core/verse',
  CORE_NEXTPAGE: 'core/nextpage',
  CORE_MORE: 'core/more',
  CORE_SPACER: 'core/spacer',
  CORE_SEPARATOR: 'core/separator',
  CORE_EMBED: 'core/embed',
  CORE_BUTTONS: 'core/buttons',
  CORE_FILE: 'core/file',
  CORE_GROUP: 'core/group',
});

/** Serialises a value the same way whatever the order of its keys. */
const contentText = (content: unknown): string =>
  JSON.stringify(content, (_key, value: unknown) =>
    isObject(value) ? Object.fromEntries(Object.entries(value).sort(([a], [b]) => (a < b ? -1 : 1))) : value,
  );

const contentHash = rememberRecord(({ data, render }: NativeBlock) => {
  const { title: _title, ...rest } = data ?? {};
  return Number.parseInt(hashFunction(contentText([rest, render])), 16) | 0;
});

/** A block's id, which stays the same when its page is reloaded, even if its title has changed. */
export function generateBlockId(pageId: number | string, blocks: readonly NativeBlock[], position: number): string {
  const block = blocks[position];
  if (!block) return '';
  const earlier = blocks.slice(0, position).filter(({ type }) => type === block.type).length;
  return `pageId:${pageId}, blockType:${block.type}-${earlier}, data:${contentHash(block)}, `;
}

export type IdentifiedBlock = NativeBlock & { generatedId: string };

/** The blocks of a page with an id each. */
export const transformBlocks = (pageId: number | string, blocks: readonly NativeBlock[]): IdentifiedBlock[] =>
  blocks.map((block, position) => {
    const columns = block.type === BlockTypes.PLEXARN_COLUMNS && block.data?.columns;
    return {
      ...block,
      ...(Array.isArray(columns) && {
        data: { ...block.data, columns: transformBlocks(`${pageId}${position}`, columns) },
      }),
      generatedId: generateBlockId(pageId, blocks, position),
    };
  });

/**
 * The blocks within a block, with ids made from its own: a list for each column, and a single one within other types.
 * Later blocks of a type also get their count.
 */
export const innerListsOf = rememberRecord((block: AppPageBlock): IdentifiedBlock[][] => {
  const { type, data, group_blocks, quote_blocks, coverData } = block;
  const isColumns = type === BlockTypes.PLEXARN_COLUMNS && Array.isArray(data);
  const held = [group_blocks, quote_blocks, coverData].flatMap((blocks) => blocks || []);
  const lists: (NativeBlock[] | undefined)[] = isColumns ? data : [held];
  const counts = new Map<string, number>();
  return lists.map((blocks) =>
    Object.values(blocks ?? []).map((child) => {
      const earlier = counts.get(child.type) ?? 0;
      counts.set(child.type, earlier + 1);
      const place = earlier ? `${child.type}-${earlier}` : child.type;
      return { ...child, generatedId: `${block.generatedId}nestedBlockType=${place}, ` };
    }),
  );
});

export const nestedBlocksOf = (block: AppPageBlock) => innerListsOf(block).flat();

const contentOf = ({ type, data, render }: NativeBlock): string => {
  if (type !== BlockTypes.PLEXARN_QUICK_LINKS) return String(data?.url || render || '');
  const links: QuickLink[] = data?.quick_links ?? [];
  return links.map((link) => `${link.data?.url ?? ''} `).join('');
};

/** The addresses and texts of all blocks in one text, in which links are looked for. */
export const concatNativeContent = (blocks: readonly NativeBlock[] = []): string =>
  blocks.map((block) => `${contentOf(block)} `).join('');

/** What the API client has read of a reply holds this text as it was sent. */
const parseBlocks = remember((json: string): NativeBlock[] => {
  try {
    const blocks = tidyJson(JSON.parse(json), 'NativeBlock[]');
    return Array.isArray(blocks) ? blocks : [];
  } catch {
    return [];
  }
});

export const blocksOf = (pageId: string, blocks: NativeBlock[] | string | undefined) =>
  transformBlocks(pageId, typeof blocks === 'string' ? parseBlocks(blocks) : Array.isArray(blocks) ? blocks : []);
