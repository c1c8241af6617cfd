/*
 * Lists a block's notifications with the shared NotificationItem inside a titled frame. Missing
 * items count as an empty list, which gives a count of 0 and no rows.
 */
import { View } from 'react-native';
import { NotificationItem } from '@/notifications/list/components/NotificationItem';
import { blockWidgetHOC } from './frame/blockWidgetHOC';
import { WidgetFrame } from './frame/WidgetFrame';
import { createBlockNotificationsSelector } from './selectors';

/**
 * The row at index 0 is marked as first. An unset or empty parent text color falls back to the
 * theme's.
 */
export const NotificationsWidget = blockWidgetHOC(
  'notifications',
  createBlockNotificationsSelector,
  ({ view, items = [], seeAll }) => (
    <WidgetFrame of={{ ...view, notifications: items }} name="notifications" count={items.length} onSeeAll={seeAll}>
      <View style={view.global.widgetContent}>
        {items.map((notification, at) => (
          <NotificationItem
            key={notification.id}
            notList
            notification={notification}
            navigation={view.navigation}
            isFirst={at === 0}
            bgColor={view.bgColor}
            textColor={view.parentStyle?.textColor || view.colors.textColor}
          />
        ))}
      </View>
    </WidgetFrame>
  ),
);
