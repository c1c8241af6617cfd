import { lazy, Suspense, type ComponentType } from 'react';
import type { ExternalCodeSetup } from '@/hooks';
import { lazyScreen, legacyStorage } from '@/kit';
import { getJson } from './kit/getJson';
import { library } from './library';
import type { UserComponents } from './renderers/dynamic/types';
import type { BlockProps } from './types';
import type * as Views from './views';

type ViewName = keyof typeof Views;

const load = async (name: ViewName): Promise<{ default: ComponentType<any> }> => ({
  default: (await import('./views'))[name],
});

/** `extra` is asked whenever the block is drawn. */
function renderer(name: ViewName, extra: () => object = () => ({})) {
  const View = lazy(() => load(name));
  return function VerdinoBlock({ block, ...props }: BlockProps) {
    return <Suspense>{block.data ? <View {...props} block={block} {...extra()} /> : null}</Suspense>;
  };
}

const withWebsite = () => ({ website: library.website });
const withToken = () => ({ ...withWebsite(), token: library.token });

const fixedBlocks: [type: string, view: ViewName, extra?: () => object][] = [
  ['verdino/post-cards', 'PostCardsBlock'],
  ['verdino/blog-cards', 'BlogCardsBlock'],
  ['verdino/featured-cards', 'FeaturedCardsBlock'],
  ['verdino/graphic-cards', 'GraphicCardsBlock'],
  ['verdino/profile-card', 'ProfileCardBlock', withWebsite],
  ['verdino/video-cards', 'VideoCardsBlock'],
  ['verdino/stories', 'StoriesBlock', withToken],
  ['verdino/streamer-collections', 'StreamerCollectionsBlock', withToken],
  ['verdino/streamer-videos', 'StreamerVideosBlock', withToken],
  ['verdino/achievements-card', 'AchievementsCardBlock', withWebsite],
];

const routes: [id: string, screen: ViewName][] = [
  ['all_posts', 'AllPosts'],
  ['video_details', 'VideoDetails'],
  ['streamer_player', 'StreamerPlayer'],
  ['streamer_all', 'StreamerAll'],
  ['achievement_details', 'AchievementDetails'],
  ['all_achievements', 'AllAchievements'],
  ['streamer', 'Streamer'],
];

const STORED_TYPES = 'verdinoDynamicBlocks';

/** The block types that the site has defined itself. Those of the last answer let stored pages be whole offline. */
async function forDynamicTypes(website: string, register: (type: string) => void) {
  const registerAll = (types: unknown) => {
    if (Array.isArray(types)) types.filter((type) => typeof type === 'string').forEach(register);
  };
  const answer = getJson(`${website}/wp-json/verdino/dynamic-blocks`).catch(() => undefined);
  const stored = await legacyStorage.get(STORED_TYPES).catch(() => null);
  if (stored) registerAll(JSON.parse(stored));
  const types = await answer;
  registerAll(types);
  if (Array.isArray(types)) await legacyStorage.set(STORED_TYPES, JSON.stringify(types)).catch(() => {});
}

export function registerVerdinoBlocks(
  { blocksApi, navigationApi }: ExternalCodeSetup,
  website: string,
  userComponents?: UserComponents,
): void {
  // These don't wait for the site: stored pages open offline, and the navigator takes its routes only once. In an async
  // function they would wait all the same, since the phones' builds await each round of such a loop.
  for (const [type, view, extra] of fixedBlocks) blocksApi.addCustomBlockRender(type, renderer(view, extra));
  for (const [id, name] of routes)
    navigationApi.addNavigationRoute(
      id,
      name,
      lazyScreen(() => load(name)),
      'All',
    );
  navigationApi.setScreensWithoutTabBar(routes.map(([id]) => id));

  const dynamic = renderer('DynamicBlock', () => ({ ...withWebsite(), userComponents }));
  void forDynamicTypes(website, (type) => {
    if (!fixedBlocks.some(([fixed]) => fixed === type)) blocksApi.addCustomBlockRender(type, dynamic);
  });
}
