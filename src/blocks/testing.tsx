/*
 * Mounts blocks for tests inside the store, theme, navigation and modal host, and reads back the
 * style of what was drawn.
 */
import { NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { render, type screen } from '@testing-library/react-native';
import { StyleSheet, type TextStyle } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { Provider } from 'react-redux';
import type { NativeBlock } from '@/api/records';
import type { AppStore } from '@/store/lifecycle/createStore';
import { transformBlocks } from '@/store/records/contentBlocks';
import { PortalHost } from '@/ui/modals';
import { ThemeProvider } from '@/ui/theme';
import { BlocksRenderer, type BlocksRendererProps } from './renderer/BlocksRenderer';

/**
 * Made once for the module, since a navigator created during a render would be a new component
 * type and remount its screen.
 */
const Stack = createStackNavigator();

/** Shows blocks on a screen of their own, 345 wide. */
export const showBlocks = (store: AppStore, blocks: NativeBlock[], props?: Partial<BlocksRendererProps>) => {
  // The renderer gets the transformed blocks, not the records a test passes in.
  const identified = transformBlocks(1, blocks);
  // The caller's `props` are spread last, so a test can replace the width or add a flag such as
  // `isByMember`.
  return render(
    <Provider store={store}>
      <GestureHandlerRootView>
        <ThemeProvider>
          <NavigationContainer>
            <PortalHost>
              <Stack.Navigator screenOptions={{ headerShown: false }}>
                <Stack.Screen name="Blocks">
                  {() => <BlocksRenderer blocks={identified} width={345} scrollEnabled={false} {...props} />}
                </Stack.Screen>
              </Stack.Navigator>
            </PortalHost>
          </NavigationContainer>
        </ThemeProvider>
      </GestureHandlerRootView>
    </Provider>,
  );
};

type Drawn = ReturnType<typeof screen.getByText>;

/**
 * Later entries win: a list of red and then blue gives blue. An element without a style gives an
 * empty object, so a test can read a property of it directly.
 */
export const styleOf = (element: Drawn): TextStyle => StyleSheet.flatten(element.props.style) ?? {};
