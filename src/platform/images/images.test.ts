/*
 * Checks that cacheImageFile prefetches a picture only when the cache has no path for it. The
 * mocked prefetch fills a set from which the mocked cache answers, so the second call finds the
 * file.
 */
import type * as Phone from './index';

/**
 * Jest lifts jest.mock above these lines and lets its factory use outer variables whose names
 * begin with "mock".
 */
const mockCached = new Set<string>();
const mockPrefetch = jest.fn(async (url: string) => mockCached.add(url).size > 0);
jest.mock('expo-image', () => ({
  Image: {
    prefetch: mockPrefetch,
    getCachePathAsync: async (url: string) => (mockCached.has(url) ? `/cache/${url.split('/').at(-1)}` : null),
  },
}));

// The phone's own file.
const { cacheImageFile } = jest.requireActual<typeof Phone>('./index.ts');

test('a picture is fetched once', async () => {
  const url = 'https://example.org/cat.png';
  expect(await cacheImageFile(url)).toBe('file:///cache/cat.png');
  expect(await cacheImageFile(url)).toBe('file:///cache/cat.png');
  expect(mockPrefetch).toHaveBeenCalledTimes(1);
});
