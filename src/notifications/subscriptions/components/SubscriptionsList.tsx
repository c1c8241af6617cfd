/*
 * Decides what stands below the type filters: a notice that there is nothing, placeholders while
 * the types are loading, or the paged list of the selected type. The list reads its rows and
 * paging state from the store and sends its requests as actions, so results come back through the
 * selector and not through callbacks. Removing goes from a row to a confirmation and then to an
 * action with the subscription's id, trimmed title and type.
 */
import type { SubscriptionRecord } from '@/api/records';
import { inSentence } from '@/i18n';
import { isSameId } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import type { Navigation } from '@/navigation';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import type { FilteredListProps } from '@/ui/filters';
import type { GlyphName } from '@/ui/icons';
import { EmptyListView, type ListSettings } from '@/ui/lists';
import { AppAlert } from '@/ui/overlays/AppAlert';
import { SimpleListScreen } from '@/ui/simpleList';
import { useLook } from '@/ui/theme/look';
import { subscriptionActions } from '../actions';
import { getSubscriptions, type getNotificationSubscriptionsTypes } from '../selectors';
import { SubscriptionFiltersPlaceholder, SubscriptionItemsPlaceholder } from './placeholders';
import { SubscriptionItem, type OpenLink } from './SubscriptionItem';

type Props = FilteredListProps &
  ReturnType<typeof getNotificationSubscriptionsTypes> & { navigation: Navigation; openLink: OpenLink };

/**
 * Types without an entry, such as topics, get the fallback icon below, and so does a call without
 * a type.
 */
const emptyIcons: Partial<Record<string, GlyphName>> = {
  forum: 'comments-square-slash',
  group: 'user-friends-alt-slash',
};
const emptyIconOf = (type = '') => ({ fontIconName: emptyIcons[type] ?? 'comment-square-slash', weight: 400 }) as const;

const ListOfType = ({ type, label, openLink, ...props }: Props & { type: string; label: string }) => {
  const { colors, t } = useLook({});
  const actions = useActions(subscriptionActions);
  const list = useAppSelector(getSubscriptions(type));

  const confirmRemoval = ({ id, title }: SubscriptionRecord) => {
    // The store keeps one id per list in deleteLoading, the one whose row shows the spinner. Until
    // it is cleared, presses on the other rows of this list are ignored.
    if (list.deleteLoading) return;
    AppAlert.alert(
      t('notificationSubscriptions:confirm'),
      t('notificationSubscriptions:areSure', { title: titleTrim(title) }),
      [
        { text: t('notificationSubscriptions:cancel'), style: 'cancel' },
        {
          text: t('notificationSubscriptions:unsubscribe'),
          onPress: () => actions.requestNotificationSubscriptionRemove(id, titleTrim(title), type),
        },
      ],
    );
  };

  const getListProps = (settings: ListSettings) => {
    // True for a first load that wasn't pulled: refreshing with no rows yet. It gives four
    // placeholder rows, where loading a further page gives two. A pull shows the pull indicator
    // instead, so the two signs of refreshing don't appear together.
    const isFilling = settings.refreshing && !list.isPulled && list.data.length === 0;
    return {
      ...settings,
      emptyText: {
        text: t('empty:subscription', { label: inSentence(label) }),
        webIcon: 'IconEmptyNotifications',
        icon: emptyIconOf(type),
        color: colors.borderColor,
      },
      placeholder: null,
      ListFooterComponent:
        settings.loading || isFilling ? <SubscriptionItemsPlaceholder type={type} count={isFilling ? 4 : 2} /> : null,
      pullRefreshing: list.isPulled && settings.refreshing,
      // Reloads the types along with their counts. The last argument asks for the list too, which
      // the effects request once the types have arrived and still include this one.
      onRefresh: () => actions.requestNotificationSubscriptionTypes(true, type, true),
      renderItem: ({ item }: { item: SubscriptionRecord }) => (
        <SubscriptionItem
          item={item}
          navigation={props.navigation}
          openLink={openLink}
          isRemoving={isSameId(list.deleteLoading, item.id)}
          onRemove={() => confirmRemoval(item)}
        />
      ),
    };
  };

  // With page 1 loaded, an idle list and a count of 5 on both sides, switching back to the type
  // keeps its rows. If the types now say 6, or don't mention the type, the list is fetched again.
  return (
    <SimpleListScreen
      {...props}
      data={list.data}
      getListProps={getListProps}
      fetchRequest={(filter: string, _params: unknown, refresh: boolean) =>
        actions.requestNotificationSubscriptionsByType(refresh, filter)
      }
      // A type's list is kept while it has as many rows as the site last counted.
      shouldRefreshOnFilterChange={
        list.lastLoadedPage === 0 || list.loadingState !== 'idle' || list.count !== props.details.filters[type]?.count
      }
      getLoadingState={() => list.loadingState}
      getLastLoadedPage={() => list.lastLoadedPage}
      getIsLastPage={() => list.isLastPage}
      getErrorMessage={() => list.errorMessage}
      getCount={() => list.count}
    />
  );
};

/** What the member follows of the selected type. */
export const SubscriptionsList = (props: Props) => {
  const { filter, filters, filterLabels, details } = props;
  const { t } = useLook({});
  const online = useOnline();
  const label = filter && filterLabels[filter];

  // No filters means nothing to follow only after loading has ended. Before that the same empty
  // array leads to the placeholders below.
  if (details.loaded && filters.length === 0) {
    const emptyText = {
      title: t('empty:contentUnavailableTitle'),
      text: t('empty:contentUnavailableDesc'),
      icon: emptyIconOf(),
    };
    return <EmptyListView emptyText={emptyText} online={online} />;
  }
  // A selected type that is missing from the labels, for instance before the types have come, also
  // gets the placeholders.
  if (filter && label) return <ListOfType {...props} type={filter} label={label} />;
  return (
    <>
      <SubscriptionFiltersPlaceholder />
      <SubscriptionItemsPlaceholder type="forum" count={4} />
    </>
  );
};
