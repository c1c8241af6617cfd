/*
 * Checks that block ids tell blocks apart yet stay the same across reloads, by running
 * `transformBlocks` on small pages and comparing the `generatedId` values.
 */
import { transformBlocks } from './contentBlocks';

const paragraph = { type: 'core/paragraph', data: { align: 'left', size: 2 }, render: '<p>Hi</p>' };
const image = { type: 'core/image', data: { src: 'a.png' } };

const idsOf = (pageId: number | string, blocks: Parameters<typeof transformBlocks>[1]) =>
  transformBlocks(pageId, blocks).map(({ generatedId }) => generatedId);

test('blocks are told apart by page, kind, place and content', () => {
  const ids = idsOf(42, [paragraph, image, paragraph]);
  expect(ids[0]).toMatch(/^pageId:42, blockType:core\/paragraph-0, data:-?\d+, $/);
  expect(ids[2]).toContain('blockType:core/paragraph-1,');
  // Three ids from page 42 and one from page 43 make four, so neither a repeated paragraph nor the
  // same paragraph on another page shares an id.
  expect(new Set([...ids, ...idsOf(43, [paragraph])]).size).toBe(4);
  expect(idsOf(42, [{ ...paragraph, render: '<p>Ho</p>' }])[0]).not.toBe(ids[0]);
});

test('a block is found again after a reload, with another title or order of fields', () => {
  const [id] = idsOf(42, [paragraph]);
  expect(idsOf(42, [{ ...paragraph, data: { title: 'New', size: 2, align: 'left' } }])).toEqual([id]);
});

test('columns within a block get ids too', () => {
  const columns = { type: 'core/columns', data: { columns: [paragraph] } };
  const [, block] = transformBlocks(4, [image, columns]);
  // The columns block stands at position 1 of page 4, so its inner blocks get the page id "41".
  expect(block?.data?.columns).toEqual(transformBlocks('41', [paragraph]));
  expect(columns.data.columns[0]).toBe(paragraph);
  expect(transformBlocks(4, [])).toEqual([]);
});
