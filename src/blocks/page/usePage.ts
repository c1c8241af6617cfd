import { useEffect, useEffectEvent, useLayoutEffect, useRef } from 'react';
import type { AppPage } from '@/api/records';
import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { transformBlocks } from '@/store/records/contentBlocks';
import { useWhenSet } from '@/ui/react/useWhenSet';
import { pageActions } from '../actions';
import { hasFailedWidget } from '../widgets/loading/reducers';

/** An app page, kept up to date while its screen is open. One that a link has `brought` shows until the site's own comes. */
export function usePage(id: Id | undefined, navigation: Navigation, brought?: AppPage) {
  const actions = useActions(pageActions);
  const page = useAppSelector(({ blockData }) => blockData.cache.get(String(id)));
  const isLoading = useAppSelector(({ blockData }) => blockData.loading.has(String(id)));
  const isValid = useAppSelector(({ blockData }) => blockData.isValid !== false);

  const load = (isPullToRefresh: boolean, isLoaderDisplayed: boolean) => {
    if (id) actions.blockDataRequest(id, isPullToRefresh, isLoaderDisplayed);
  };
  const loadNow = useEffectEvent(load);
  // A page that was seen before also gets new lists, which show in place of the stored ones as they come.
  const loadFirst = useEffectEvent(() => {
    // The link may have been looked up long ago: what the app has seen since is newer.
    if (id && !page && Array.isArray(brought?.content)) {
      actions.blockDataSuccess(id, { ...brought, content: transformBlocks(id, brought.content) }, {});
      load(false, false);
    } else load(Boolean(page) && !isLoading, !page);
  });

  // Before the first frame, which would else say that the page didn't come.
  useLayoutEffect(() => {
    if (!id) return undefined;
    loadFirst();
    return () => void actions.blockDataExit(id);
  }, [id, brought, actions]);

  // Only a return counts: the focus that comes with mounting would load all widgets of a new page at once.
  const wasLeft = useRef(false);
  useEffect(() => {
    const ends = [
      navigation.addListener('blur', () => (wasLeft.current = true)),
      navigation.addListener('focus', () => wasLeft.current && loadNow(true, false)),
    ];
    return () => ends.forEach((end) => end());
  }, [navigation]);

  useWhenSet(!isValid, () => load(true, true));
  const isLacking = useAppSelector(
    (state) =>
      isLoading ||
      state.blockData.failed.has(String(id)) ||
      page?.content?.some((block) => hasFailedWidget(state, block)),
  );
  useWhenSet(useOnline(), () => isLacking && navigation.isFocused() && load(true, false));

  return { page, isLoading, reload: () => load(false, true), refresh: () => load(true, true) };
}
