/*
 * Renders a test's children inside the providers that the viewer relies on: store, safe area,
 * theme, action sheet and portals. The viewer is the real one, taken from the app's own provider
 * list.
 */
import { render } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { NavigationContainer } from '@react-navigation/native';
import type { AppStore } from '@/store/lifecycle/createStore';
import { withActionBottomSheet } from '@/ui/actionSheet';
import { PortalHost } from '@/ui/modals';
import { ThemeProvider } from '@/ui/theme';
import { providers } from './providers';

/**
 * The list holds exactly one provider, so the assertion holds.
 */
const WithViewer = providers[0]!;
/**
 * The viewer's provider lies outside the navigation container, so the viewer gets its navigation
 * from the opener's props.
 */
const App = withActionBottomSheet(({ children }: { children: ReactNode }) => (
  <WithViewer>
    <NavigationContainer>
      <PortalHost>{children}</PortalHost>
    </NavigationContainer>
  </WithViewer>
));

/** Renders grids and rows with the viewer over them. */
export const renderWithViewer = (store: AppStore, children: ReactNode) => {
  // The site answers when it likes, not within the steps of a test.
  Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: false });
  return render(
    <Provider store={store}>
      <SafeAreaProvider>
        <ThemeProvider>
          <App>{children}</App>
        </ThemeProvider>
      </SafeAreaProvider>
    </Provider>,
  );
};
