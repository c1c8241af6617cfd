import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import type { AppPage } from '@/api/records';
import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { transformBlocks } from '@/store/records/contentBlocks';
import { blockContent, pageActions } from '../actions';
import { chunkIndexOf } from '../widgets/loading/chunks';

const creators = { ...pageActions, requestChunk: blockContent.request };

/** An app page, kept up to date while its screen is open. One that a link has `brought` is not asked for at first. */
export function usePage(id: Id | undefined, navigation: Navigation, brought?: AppPage) {
  const actions = useActions(creators);
  const page = useAppSelector(({ blockData }) => blockData.cache.get(String(id)));
  const isLoading = useAppSelector(({ blockData }) => blockData.loading.has(String(id)));
  const isValid = useAppSelector(({ blockData }) => blockData.isValid !== false);

  const load = (isPullToRefresh: boolean, isLoaderDisplayed: boolean) => {
    if (id) actions.blockDataRequest(id, isPullToRefresh, isLoaderDisplayed);
  };
  const loadNow = useEffectEvent(load);

  // Before the first frame, which would else say that the page didn't come.
  useLayoutEffect(() => {
    if (!id) return undefined;
    if (Array.isArray(brought?.content)) {
      actions.blockDataSuccess(
        id,
        { ...brought, content: transformBlocks(id, brought.content) },
        { isPullToRefresh: true },
      );
    } else loadNow(false, true);
    return () => void actions.blockDataExit(id);
  }, [id, brought, actions]);

  // Only a return counts: the focus that comes with mounting would load all widgets at once.
  const wasLeft = useRef(false);
  useEffect(() => {
    const ends = [
      navigation.addListener('blur', () => (wasLeft.current = true)),
      navigation.addListener('focus', () => wasLeft.current && loadNow(true, false)),
    ];
    return () => ends.forEach((end) => end());
  }, [navigation]);

  const wasValid = useRef(isValid);
  useEffect(() => {
    if (wasValid.current && !isValid) loadNow(true, true);
    wasValid.current = isValid;
  }, [isValid]);

  return { page, isLoading, reload: () => load(false, true), refresh: () => load(true, true) };
}

/** Rows that are fully in view count, and those too high for that once they fill half the screen. */
const viewabilityConfig = { viewAreaCoveragePercentThreshold: 50 };

/** The props by which a page's list asks for further widgets as their rows come into view. */
export function useChunkRequests(id: Id = '') {
  const { requestChunk } = useActions(creators);
  // A list takes its handler once.
  const [listProps] = useState(() => {
    let highest = 0;
    const onViewableItemsChanged = ({ viewableItems }: { viewableItems: { index: number | null }[] }) => {
      const reached = chunkIndexOf(Math.max(0, ...viewableItems.map(({ index }) => index ?? 0)));
      // A fast scroll may pass a whole chunk.
      while (highest < reached) requestChunk(id, ++highest);
    };
    return { viewabilityConfig, onViewableItemsChanged };
  });
  return listProps;
}
