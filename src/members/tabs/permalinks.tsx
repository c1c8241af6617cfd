/** A site may rename the addresses of courses, points, ranks and achievements, and their tabs' ids follow. */
import type { ComponentType } from 'react';
import type { ProfileTab } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';

type Permalinks = Record<string, string>;

const usualGamipress: Permalinks = { points: 'points', ranks: 'ranks', achievements: 'achievements' };

export const getGamipressPermalinks = ({ settings }: RootState): Permalinks =>
  settings.settings?.gamipress?.permalinks ?? usualGamipress;

export const inverted = (permalinks: Permalinks): Permalinks =>
  Object.fromEntries(Object.entries(permalinks).map(([kind, slug]) => [slug, kind]));

/** Adds those of points, ranks and achievements to a screen's `permalinks`, and gives it `permalinksInverted`. */
export const withGamipressLabels = <Props extends { permalinks: Permalinks; permalinksInverted: Permalinks }>(
  Screen: ComponentType<Props>,
) =>
  function WithGamipressLabels(props: Omit<Props, 'permalinks' | 'permalinksInverted'> & { permalinks?: Permalinks }) {
    const permalinks = { ...props.permalinks, ...useAppSelector(getGamipressPermalinks) };
    return <Screen {...(props as Props)} permalinks={permalinks} permalinksInverted={inverted(permalinks)} />;
  };

const GAMIPRESS = 'gamipress_';

const usualIdOf = ({ id }: ProfileTab, kindBySlug: Permalinks): string | undefined => {
  if (kindBySlug[id] === 'courses') return 'courses';
  const kind = kindBySlug[String(id).split(GAMIPRESS)[1] ?? ''];
  return kind && kind in usualGamipress ? GAMIPRESS + kind : undefined;
};

/** The tabs under the ids that the app knows them by. Of several of one kind, the last one gets the id. */
export function updateProfileTabsWithPermalinks(tabs: readonly ProfileTab[], permalinksInverted: Permalinks) {
  const ids = tabs.map((tab) => usualIdOf(tab, permalinksInverted));
  return tabs.map((tab, at) => {
    const id = ids[at];
    return id && ids.lastIndexOf(id) === at ? { ...tab, id } : tab;
  });
}
