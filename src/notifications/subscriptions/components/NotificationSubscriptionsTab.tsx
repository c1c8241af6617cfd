import { useLayoutEffect } from 'react';
import { useDispatch } from 'react-redux';
import type { Navigation } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { FilteredListContainer } from '@/ui/filters';
import { subscriptionActions } from '../actions';
import { getNotificationSubscriptionsTypes } from '../selectors';
import type { OpenLink } from './SubscriptionItem';
import { SubscriptionsList } from './SubscriptionsList';

export const NotificationSubscriptionsTab = (host: { navigation: Navigation; openLink: OpenLink }) => {
  const dispatch = useDispatch();
  const online = useOnline();
  const types = useAppSelector(getNotificationSubscriptionsTypes);
  // At each visit, since forums and discussions are followed elsewhere without changing the counts.
  // Before the first frame, which would else say that there is nothing.
  useLayoutEffect(() => {
    if (online) dispatch(subscriptionActions.requestNotificationSubscriptionTypes(true, undefined, false));
  }, [dispatch, online]);

  return (
    <FilteredListContainer
      {...types}
      {...host}
      filterType="notificationSubscriptions"
      initialTab={types.filters[0]}
      defaultRenderer={SubscriptionsList}
    />
  );
};
