import { List, Map } from 'immutable';
import { t } from '@/i18n';
import { debounce, delayed, retryPromise, uuid } from '@/lib/functions';
import { removeIdFromMap, removeInListById, replaceInListById } from '@/lib/immutableLists';
import { lruMemoize, makeLruCache } from '@/lib/lruCache';
import {
  avatarFromMember,
  checkPathAtMultipleLevels,
  findBuyId,
  getAvatar,
  getForumAvatarSource,
  groupMembersCountTranslation,
  groupStatusTranslation,
} from './index';

describe('lists', () => {
  const list = List([
    { id: 1, name: 'a' },
    { id: 2, name: 'b' },
    { id: 2, name: 'c' },
  ]);

  test('only the first match is replaced or removed, and without one the list stays the same', () => {
    const merge = (old: { name: string }, next: { id: number; name: string }) => ({
      ...next,
      name: old.name + next.name,
    });
    expect(
      replaceInListById(list, { id: 2, name: '!' }, merge)
        .map(({ name }) => name)
        .toArray(),
    ).toEqual(['a', 'b!', 'c']);
    expect(
      removeInListById(list, { id: 2, name: '' })
        .map(({ name }) => name)
        .toArray(),
    ).toEqual(['a', 'c']);
    expect(replaceInListById(list, { id: 3, name: '' })).toBe(list);
    expect(removeInListById(list, { id: 3, name: '' })).toBe(list);
  });

  test('a record leaves all lists of a map', () => {
    const other = List([{ id: 5 }]);
    const lists = removeIdFromMap(
      Map({ all: List([{ id: 1 }, { id: 5 }]), mine: other, others: List([{ id: 1 }]) }),
      1,
    );
    expect(lists.toJS()).toEqual({ all: [{ id: 5 }], mine: [{ id: 5 }], others: [] });
    expect(lists.get('mine')).toBe(other);
  });
});

test.each([
  [avatarFromMember({ avatar_urls: { full: 'f', thumb: 't' } }), 't'],
  [avatarFromMember({ avatar_urls: { full: 'f', thumb: 't' } }, true), 'f'],
  [avatarFromMember(null), ''],
  [getAvatar('//a.example/b.png'), 'https://a.example/b.png'],
  [getForumAvatarSource({ group: { avatar_urls: { thumb: 't' } }, coverImage: 'c' }), { uri: 't' }],
  [getForumAvatarSource({ coverImage: 'c' }), { uri: 'c' }],
  [getForumAvatarSource({}), { fontIconName: 'comments', weight: 300 }],
  [findBuyId([{ ID: 3, post_title: 'Soil &amp; water' }], 3), 'Soil & water'],
  [findBuyId([], 3, 'none'), 'none'],
  [groupMembersCountTranslation(t, { membersCount: '1500' }, true), '1.5K members'],
  [groupMembersCountTranslation(t, { membersCount: 999 }, true), '999 members'],
  [groupMembersCountTranslation(t, { membersCount: 1500 }), '1500 members'],
  [groupMembersCountTranslation(t, {}), '0 members'],
  [groupStatusTranslation(t, { status: 'private', type: 'club' }), 'Private / Club'],
  [groupStatusTranslation(t, { status: 'private', type: 'club' }, false), 'Private'],
  [groupStatusTranslation(t, { status: 'private', type: '' }), 'Private'],
])('%j', (made, expected) => expect(made).toEqual(expected));

test('a value is found in a record and along a path', () => {
  const record = { id: 1, parent: { id: 2, parent: { id: 3 } } };
  const isAt = (id: unknown) => checkPathAtMultipleLevels(record, id, 'id', ['parent', 'parent', 'parent']);
  expect([1, 2, 3, 4, '3'].map(isAt)).toEqual([true, true, true, false, false]);
  expect(checkPathAtMultipleLevels(undefined, 1, 'id', [])).toBe(false);
});

describe('functions', () => {
  test('debounced ones wait for a pause, or lead', () => {
    jest.useFakeTimers();
    const late = jest.fn();
    const first = jest.fn();
    const [runLate, runFirst] = [debounce(late, 300), debounce(first, 300, true)];
    for (const call of [1, 2, 3]) {
      runLate(call);
      runFirst(call);
      jest.advanceTimersByTime(100);
    }
    expect(late).not.toHaveBeenCalled();
    jest.advanceTimersByTime(200);
    expect(late.mock.calls).toEqual([[3]]);
    expect(first.mock.calls).toEqual([[1]]);
    runFirst(4);
    expect(first).toHaveBeenCalledTimes(2);
    jest.useRealTimers();
  });

  test('work is tried again until it succeeds or has been tried enough', async () => {
    const work = jest.fn(async (attempt: number) => {
      if (attempt < 3) throw new Error(`attempt ${attempt}`);
      return delayed(1, 'done');
    });
    await expect(retryPromise(work)).resolves.toBe('done');
    await expect(retryPromise(work, 2)).rejects.toThrow('attempt 2');
    expect(work).toHaveBeenCalledTimes(5);
  });

  test('short names have six digits and no zero', () => {
    expect(Array.from({ length: 50 }, uuid).every((name) => /^[1-9]{6}$/.test(name))).toBe(true);
  });

  test('what was used last is kept', () => {
    const work = jest.fn((letter: string) => letter.toUpperCase());
    const remembered = lruMemoize(work, 2);
    expect(['a', 'b', 'a', 'c', 'b'].map(remembered)).toEqual(['A', 'B', 'A', 'C', 'B']);
    expect(work.mock.calls.flat()).toEqual(['a', 'b', 'c', 'b']);
    expect(lruMemoize(work, 0)).toBe(work);

    const cache = makeLruCache<string, undefined>(1);
    cache.set('a', undefined);
    expect([cache.has('a'), cache.has('b')]).toEqual([true, false]);
  });
});
