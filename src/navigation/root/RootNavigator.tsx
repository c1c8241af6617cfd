/*
 * Draws the root of the app and decides when its navigation tree is replaced. Store state reaches
 * `Root` as props through the wrappers; `Root` keeps a built tree in state, compares new inputs
 * with those it was built from, and mounts a fresh container when they call for other screens. The
 * container reports back through callbacks, which pass it to the navigation service, custom code
 * and the features. Two comparisons guard this: one for drawing again, one for building again.
 */
import { memo, useEffect, useRef, useState, type ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { getExternalCodeSetup } from '@/hooks';
import { withTranslation } from '@/i18n';
import { withBuildConfig } from '@/store/config';
import type { IoOptions } from '@/store/state';
import { withFilterBottomSheet } from '@/ui/filters/FilterBottomSheet';
import { PortalHost, screensChanged, withModal } from '@/ui/modals';
import { useTheme } from '@/ui/theme';
import { withToastContext, withToasts } from '@/ui/toasts';
import { RootStackContainer } from '../containers';
import { getFeatures } from '../features';
import { withDeepLinkHandler } from '../links/withDeepLinkHandler';
import { menuSettingsAddToMore } from '../menuSettings';
import type { Container } from '../service';
import { selectInputs, type RootInputs } from './inputs';
import { LiveScreenProps, rootNamespaces } from './LiveScreenProps';
import { shouldDrawAgain, shouldRebuild } from './rebuilding';
import { _initNavigator } from './tree';

/**
 * The inputs are kept beside the tree because later ones are compared with them, not with those of
 * the previous render.
 */
const build = (inputs: RootInputs, id: number) => ({ id, inputs, tree: _initNavigator(inputs) });

/** The navigation tree, made anew when the state asks for other screens. */
const useTree = (inputs: RootInputs) => {
  const [built, setBuilt] = useState(() => build(inputs, 0));
  // Setting state while rendering makes React start this render over before any child is drawn, so
  // the old tree never meets the new inputs. It ends after one round, as the new `built.inputs`
  // are then the very object they are compared with.
  if (shouldRebuild(built.inputs, inputs)) setBuilt(build(inputs, built.id + 1));

  const { dispatch } = inputs;
  const { moreSections } = built.tree;
  // Dispatching has to wait until after the render. A tree without a More menu has no sections and
  // leaves the store as it is.
  useEffect(() => {
    if (moreSections) dispatch(menuSettingsAddToMore(moreSections));
  }, [dispatch, moreSections]);
  return built;
};

/** Hands each new container to those who navigate from outside the screens, and reports every change of screen. */
const useContainer = ({ navigationService }: IoOptions) => {
  const navigationRef = useRef<Container>(null);
  const routeNameRef = useRef<object>(undefined);

  return {
    // Also called with null, which is passed on so that nobody keeps a container that is gone. The
    // service gets the container before the callbacks of custom code run, so these can already
    // navigate through it.
    onNavigatorCreated: (container: Container | null) => {
      navigationRef.current = container;
      screensChanged(container);
      navigationService.setNavigator(container);
      if (!container) return;
      for (const callback of getExternalCodeSetup().navigationApi.navigatorCreatedCallbacks) callback(container);
    },
    // Without this first route, the first change would be reported with no previous one.
    onReady: () => {
      routeNameRef.current = navigationRef.current?.getCurrentRoute();
    },
    // The ref is overwritten last: going from A to B reports (A, B), and the next change starts
    // from B.
    onStateChange: () => {
      screensChanged(navigationRef.current);
      const route = navigationRef.current?.getCurrentRoute();
      getFeatures().onNavigationStateChange(routeNameRef.current, route);
      routeNameRef.current = route;
    },
  };
};

/**
 * The comparison returns true to skip drawing. `t` is compared here because `shouldDrawAgain`
 * doesn't look at it. An input that neither of them compares, such as `online`, can be out of date
 * in here; screens get theirs from `LiveScreenProps`, which reads the store itself.
 */
const Root = memo(
  (inputs: RootInputs) => {
    const { id, tree } = useTree(inputs);
    const container = useContainer(inputs.ioOptions);
    const { colors } = useTheme();
    const { providers, overlays } = getFeatures();

    // A new `id` as key makes React drop the old container with its navigation state; the overlays
    // beside it stay mounted.
    const screens = (
      <PortalHost>
        <RootStackContainer key={id} routes={tree.routes} options={tree.options} {...container} />
        {overlays.map((Overlay, at) => (
          <Overlay key={at} t={inputs.t} />
        ))}
      </PortalHost>
    );
    // Folding from the right puts the first provider outermost: [A, B] becomes A around B around
    // the screens.
    return (
      <LiveScreenProps>
        <View style={[styles.root, { backgroundColor: colors.bodyBg }]}>
          {providers.reduceRight(
            (children, Provider) => (
              <Provider>{children}</Provider>
            ),
            screens,
          )}
        </View>
      </LiveScreenProps>
    );
  },
  (before, after) => before.t === after.t && !shouldDrawAgain(before, after),
);

type Wrapper = (Component: ComponentType<any>) => ComponentType<any>;

/** What the whole app stands in, the outermost first. */
const wrappers: Wrapper[] = [
  withToastContext,
  withModal,
  withFilterBottomSheet,
  withDeepLinkHandler,
  connect(selectInputs) as Wrapper,
  withTranslation(rootNamespaces) as Wrapper,
  withToasts,
];

/**
 * The last wrapper ends up closest to `Root`, so those listed after `connect` receive the selected
 * inputs, and those before it don't. Custom code may change the list first.
 */
const compose = (): ComponentType<{ ioOptions: IoOptions }> =>
  getExternalCodeSetup()
    .navigationApi.composeHocs(wrappers)
    .reduceRight((Wrapped, wrap) => wrap(Wrapped), withBuildConfig(Root as ComponentType<any>));

/** All screens of the app, from its gates and the login to the tabs of the site's menu. */
export const RootNavigator = (props: { ioOptions: IoOptions }) => {
  // Composed once per mount. Doing it on each render would give a new component type each time,
  // and React would remount the whole app.
  const [Composed] = useState(compose);
  return <Composed {...props} />;
};

const styles = StyleSheet.create({ root: { flex: 1 } });
