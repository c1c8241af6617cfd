import { useEffect, useEffectEvent } from 'react';
import type { MenuItem } from '@/api/records';
import { getAccess, getTQAccess, getTQAccessFromDeepLink, PAGES } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';

/** Whether the member may see the page of a menu's entry. Where the entry and its link disagree the site is asked. */
export function usePageAccess(item: MenuItem | undefined, loadDeepLink: (url: string) => unknown) {
  const link: string | undefined = item?.data?.link ?? item?.link;
  const record = useAppSelector(({ urls }) => (link ? urls.byUrl.get(link) : undefined));
  const loading = useAppSelector(({ urls }) => urls.loading);
  const settings = useAppSelector((state) => state.settings.settings);
  const ofItem = getTQAccess(item ?? {});
  const ofLink = getTQAccessFromDeepLink(record);

  const refresh = () => link && loadDeepLink(link);
  const start = useEffectEvent(() => ofItem.can_access !== ofLink.can_access && refresh());
  useEffect(() => void start(), []);

  return { accessObject: getAccess(record ? ofLink : ofItem, settings, PAGES.page), link, refresh, loading };
}
