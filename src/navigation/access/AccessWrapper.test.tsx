import { NavigationContext, NavigationRouteContext } from '@react-navigation/native';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { DeviceEventEmitter, Text } from 'react-native';
import { Provider } from 'react-redux';
import { AccessAuthWrapper, AccessWrapper, PAGES } from '@/navigation';
import { createContainer } from '@/navigation/testing';
import { makeAction } from '@/store/action';
import { ActionTypes } from '@/store/actionTypes';
import { ThemeProvider } from '@/ui/theme';
import '@/app/featureParts';
import { setUpApp } from '@/app/testing';

const app = setUpApp();
beforeEach(() => app.launch());

const item = { id: 4 };
/**
 * Text is given with HTML entities so that the tests can see them decoded. `content` is spread
 * last and may replace the title or add a button.
 */
const closed = (content: object) => ({
  can_access: false,
  restrict_message: { content: { title: 'For &#8220;friends&#8221;', content: 'Rock &amp; soil', ...content } },
});

/**
 * Both contexts are needed, since the cover reads its navigation and its route from them. The list
 * returned fills up later, as buttons are pressed.
 */
const open = async (props: Partial<ComponentProps<typeof AccessWrapper>>, params: object = { item }) => {
  const { opened, container } = createContainer();
  const route = { key: 'post', name: 'BlogSingleScreen', params };
  await render(
    <Provider store={app.store}>
      <ThemeProvider>
        <NavigationContext value={container as never}>
          <NavigationRouteContext value={route}>
            <AccessWrapper pageType={PAGES.post} screenTitle="Compost" {...props}>
              <Text>The whole post</Text>
            </AccessWrapper>
          </NavigationRouteContext>
        </NavigationContext>
      </ThemeProvider>
    </Provider>,
  );
  return opened;
};

const isShown = (text: string) => screen.queryByText(text) !== null;

test('a page is shown as it is, unless the member may not see it or nothing is known', async () => {
  // The title "Compost" belongs to the cover's header, so it must be missing while the page is
  // open.
  await open({ accessObject: { can_access: true } });
  expect([isShown('The whole post'), isShown('Compost')]).toEqual([true, false]);
  await screen.unmount();
  // Without an `accessObject` the children aren't drawn either, so nothing flashes up before the
  // access is known.
  await open({});
  expect(isShown('The whole post')).toBe(false);
});

/**
 * The `item` from the route's params comes back as `initialItem`, which ties the products to the
 * page they were reached from.
 */
const productLocation = { screenType: 'AccessWrapper', initialItem: item };
test.each([
  [
    { button_action: 'app_page', app_page_id: 9 },
    { name: 'AccessPageScreen', params: { pageId: 9 } },
  ],
  [{ button_action: 'iap_products' }, { name: 'AppLockScreen', params: { productLocation } }],
  [
    { button_action: 'iap_product', iap_product_id: 7 },
    { name: 'ProductSingleScreen', params: { productId: 7, productLocation } },
  ],
])('a restricted page says why, and leads to %j', async (content, route) => {
  const opened = await open({ accessObject: closed({ ...content, button_text: 'Let&#8217;s go' }) });
  expect(['For “friends”', 'Rock & soil', 'Compost'].map(isShown)).toEqual([true, true, true]);
  await fireEvent.press(screen.getByRole('button', { name: 'Let’s go' }));
  // `toEqual` treats an undefined key like a missing one, so only a route with a key of its own
  // would fail here.
  expect(opened).toEqual([{ ...route, key: undefined }]);
});

test('a page can be refreshed by hand where the site sends no push messages, else the site says when', async () => {
  const refresh = jest.fn();
  const restricted = { accessObject: closed({ button_action: 'no_button' }), showRefreshButton: true, refresh };
  await open(restricted);
  await fireEvent.press(screen.getByText('Refresh'));
  expect(refresh).toHaveBeenCalledTimes(1);
  // Removes the first wrapper's listener. If it stayed, the message below that names posts would
  // call `refresh` twice.
  await screen.unmount();

  // With push messages on, the button goes away although `showRefreshButton` is still true.
  app.store.dispatch(
    makeAction(ActionTypes.FEATURE_STATUS_CHANGED, { featureName: 'push_notifications', isEnabled: true }),
  );
  await open(restricted);
  expect(isShown('Refresh')).toBe(false);
  for (const pageTypes of [['pages'], ['pages', 'posts']])
    DeviceEventEmitter.emit('silentNotificationReceived', pageTypes);
  // One call is from the press above and one from the second message. The first names only
  // "pages", and this wrapper is for posts, so it adds none.
  expect(refresh).toHaveBeenCalledTimes(2);
});

test('a page that is covered asks again whether it may be seen, after something was bought', async () => {
  const refresh = jest.fn();
  await open({ accessObject: closed({ button_action: 'no_button' }), refresh });
  // The wrapper compares the purchase result with the one it had when it was mounted. Being
  // mounted is thus no reason to refresh, and one purchase gives exactly one call.
  await act(async () => app.store.dispatch(makeAction('PURCHASE_SUCCESS', { purchase: { order_id: 1 } })));
  expect(refresh).toHaveBeenCalledTimes(1);
});

test('a guest’s touch on a restricted card doesn’t reach it', async () => {
  const press = jest.fn();
  const card = <Text onPress={press}>Course</Text>;
  const show = (can_access: boolean) =>
    render(
      <Provider store={app.store}>
        <ThemeProvider>
          <AccessAuthWrapper item={{ tq_access: { can_access } }}>{card}</AccessAuthWrapper>
        </ThemeProvider>
      </Provider>,
    );
  await show(false);
  await fireEvent.press(screen.getByText('Course'));
  expect(press).not.toHaveBeenCalled();
  await screen.unmount();
  // The same card, now open, does react, which shows that the silence before came from the
  // wrapper.
  await show(true);
  await fireEvent.press(screen.getByText('Course'));
  expect(press).toHaveBeenCalledTimes(1);
});
