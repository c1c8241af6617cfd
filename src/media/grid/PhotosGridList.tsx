import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { useOnline } from '@/store/react/useOnline';
import { AppList, useIsMount, type IndexScreenProps } from '@/ui/lists';
import { useListRequests } from '@/ui/lists/useListRequests';
import { useListScroll } from '@/ui/lists/useListScroll';
import { useListSettings } from '@/ui/lists/useListSettings';

export type ListBodyProps<Item> = Omit<IndexScreenProps<Item>, 'online'>;

const noSearch = { searchTerm: '', searchToggled: false };

/** A paged list without the frame's header, for screens that draw their own. */
export function PhotosGridList<Item>(props: ListBodyProps<Item>) {
  const online = useOnline();
  const { listRef } = useListScroll(props);
  const isAtTop = () => (listRef.current?.getAbsoluteLastScrollOffset() ?? 0) <= 0;
  const requests = useListRequests({ ...props, online, isAtTop });
  const settings = useListSettings({ progressViewOffsetAndroid: 0, ...props }, noSearch, requests, 0);

  // Coming back shows what has changed meanwhile, unless that would take the reader's place away.
  const hasDrawn = useIsMount();
  const isFocused = useIsFocused();
  const returnTo = useEffectEvent(() => {
    if (hasDrawn && isFocused) requests.listOnMount(props.additionalCondition, !isAtTop());
  });
  useEffect(() => returnTo(), [isFocused]);

  return <AppList innerRef={listRef} showsVerticalScrollIndicator={false} {...props.getListProps(settings)} />;
}
