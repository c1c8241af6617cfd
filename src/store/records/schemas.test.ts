/*
 * Checks how `normalize` splits responses into ids and records, for flat lists, records with keys
 * of their own, nested threads and a response with extra fields.
 */
import {
  blogCommentsSchema,
  commentsSchema,
  documentsSchema,
  normalize,
  resourcesSchema,
  topicsSchema,
} from './schemas';

test('a list becomes ids in their order and records by id', () => {
  const topics = [{ id: 30 }, { id: 4, title: { rendered: 'Roses' } }];
  const { result, entities } = normalize(topics, topicsSchema);
  expect(result).toEqual([30, 4]);
  // `toBe` demands the very same object: flat records are stored without being copied.
  expect(entities.topics['4']).toBe(topics[1]);
  expect(normalize([], topicsSchema)).toEqual({ result: [], entities: { topics: {} } });
});

test('records whose id is not enough, or missing, go by another key', () => {
  const items = [{ id: 7, type: 'document' } as const, { id: 7, type: 'folder' } as const];
  // The prefix is the first letter of the type, which keeps two records with id 7 apart.
  expect(normalize(items, documentsSchema).result).toEqual(['d7', 'f7']);
  const url = 'https://club.example/members/ada';
  expect(normalize([{ url, title: 'Ada' }], resourcesSchema).entities.resources[url]?.title).toBe('Ada');
});

test('a thread of comments is taken apart to any depth', () => {
  const thread = { id: 1, children: [{ id: 2, children: [{ id: 3, children: [{ id: 4 }] }] }] };
  const { result, entities } = normalize([thread, { id: 5 }], blogCommentsSchema);
  expect(result).toEqual([1, 5]);
  // Only top-level comments go under `blogComments`; replies of every depth share `children`, and
  // a comment without replies gets no `children` field.
  expect(entities).toEqual({
    blogComments: { 1: { id: 1, children: [2] }, 5: { id: 5 } },
    children: { 2: { id: 2, children: [3] }, 3: { id: 3, children: [4] }, 4: { id: 4 } },
  });
  expect(thread.children).toHaveLength(1);
});

test("an activity's comments keep what came beside them", () => {
  const response = { comments: [{ id: 9 }, { id: 8 }], total: 2 };
  expect(normalize(response, commentsSchema)).toEqual({
    result: { comments: [9, 8], total: 2 },
    entities: { comments: { 8: { id: 8 }, 9: { id: 9 } } },
  });
});
