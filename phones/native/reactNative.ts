import { readFileSync } from 'node:fs';
import type { Hermes } from '../hermes.ts';
import type { Members, Os } from '../installed/members.ts';
import { createObject, type Answers } from './object.ts';
import { insets, type View, type Window } from './view.ts';
import type { Views } from './views.ts';

export type Emit = (event: string, details: unknown) => void;

interface Animation {
  type: 'frames' | 'spring' | 'decay';
  toValue?: number;
  iterations: number;
}
type End = (result: { finished: boolean; value?: number; offset: number }) => void;

/** The older way to answer, with what went wrong first. */
type Tell = (error: null, answer?: unknown) => void;

/** Animations end at once. Those that repeat for ever never do. */
function createAnimations({ later }: Hermes, emit: Emit) {
  function end({ iterations, toValue }: Animation, tell: End) {
    if (iterations !== -1) later(() => tell({ finished: true, value: toValue, offset: 0 }));
  }
  const isAnimation = (value: any): value is Animation => /^(frames|spring|decay)$/.test(value?.type);
  return {
    startAnimatingNode: (_id: number, _node: number, animation: Animation, tell: End) => end(animation, tell),
    /** All in one flat list: an animation stands behind its own number and that of its value. */
    queueAndExecuteBatchedOperations: (operations: unknown[]) =>
      operations.forEach((animation, at) => {
        const animationId = operations[at - 2];
        const tell: End = (result) => emit('onNativeAnimatedModuleAnimationFinished', { animationId, ...result });
        if (isAnimation(animation)) end(animation, tell);
      }),
  };
}

/** React Native's switches, as they are set unless an app changes them. */
function readFeatureFlags() {
  const file = 'node_modules/react-native/ReactCommon/react/featureflags/ReactNativeFeatureFlagsDefaults.h';
  const flags = readFileSync(file, 'utf8').matchAll(/(\w+)\(\) override \{\s*return ([^;]*);/g);
  return Object.fromEntries([...flags].map(([, name = '', value = '']) => [name, () => JSON.parse(value)]));
}

/** What the phone knows of the app. A push may start it without anybody looking. */
export interface Look {
  window: Window;
  appState: 'active' | 'background';
  /** Whether the app has asked for the layout from right to left at its last start. */
  isRtl: boolean;
  /** Whether a screen reader runs. */
  isHeard: boolean;
  /** What opened the app's window, if not its icon. */
  link?: string;
}

export function createAnswers(hermes: Hermes, os: Os, views: Views, emit: Emit, look: Look): Record<string, Answers> {
  const { global, call, later, onFault } = hermes;
  const { window } = look;
  const { scale, fontScale } = window;
  const pixels = {
    width: window.width * scale,
    height: window.height * scale,
    scale,
    fontScale,
    densityDpi: 160 * scale,
  };
  const animations = createAnimations(hermes, emit);
  /** Nobody does anything here that the app would have to warn of. */
  const alert = (texts: { title: string; message?: string }) =>
    onFault(`shows the alert "${texts.title}": ${texts.message}`);
  const constants = (values: object) => ({ getConstants: () => values });
  const stored = new Map<string, string>();
  /** Neither phone can measure a drawing: Android fails, iOS says 0. */
  const imageSize = async (uri: string) => {
    const isDrawing = uri.endsWith('.svg');
    if (isDrawing && os === 'android') throw new Error('Unknown image format');
    return isDrawing ? { width: 0, height: 0 } : { width: 800, height: 600 };
  };
  return {
    NativeReactNativeFeatureFlagsCxx: readFeatureFlags(),
    NativeMicrotasksCxx: {
      queueMicrotask: (run: () => void) => void global.Promise.resolve().then(() => call(run)),
    },
    NativeIdleCallbacksCxx: {
      requestIdleCallback: (run: (deadline: object) => void) =>
        later(() => run({ didTimeout: false, timeRemaining: () => 50 })),
    },
    NativePerformanceCxx: { now: () => performance.now() },
    NativeDOMCxx: {
      getBoundingClientRect: views.boxOf,
      measure: global.nativeFabricUIManager.measure,
      measureInWindow: global.nativeFabricUIManager.measureInWindow,
      measureLayout: global.nativeFabricUIManager.measureLayout,
      getParentNode: (view: View) => views.parentOf(view)?.instance,
      linkRootNode: () => ({}),
      getScrollPosition: () => [0, 0],
    },
    NativeAnimatedModule: animations,
    NativeAnimatedTurboModule: animations,

    PlatformConstants: constants({
      reactNativeVersion: { major: 0, minor: 88, patch: 2, prerelease: null },
      isTesting: false,
      ...(os === 'ios'
        ? { osVersion: '18.0', systemName: 'iOS', interfaceIdiom: 'phone', isMacCatalyst: false }
        : { Version: 35, Release: '15', Model: 'Phone', Brand: 'phone', Manufacturer: 'Phone', uiMode: 'normal' }),
    }),
    DeviceInfo: constants({
      Dimensions: { window, screen: window, windowPhysicalPixels: pixels, screenPhysicalPixels: pixels },
      isEdgeToEdge: true,
    }),
    SourceCode: constants({ scriptURL: os === 'ios' ? 'file:///app/main.jsbundle' : 'assets://index.android.bundle' }),
    I18nManager: constants({ isRTL: look.isRtl, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' }),
    AccessibilityInfo: { isTouchExplorationEnabled: (tell: (runs: boolean) => void) => tell(look.isHeard) },
    AccessibilityManager: { getCurrentVoiceOverState: (tell: (runs: boolean) => void) => tell(look.isHeard) },
    AppState: {
      getConstants: () => ({ initialAppState: look.appState }),
      getCurrentAppState: (tell: (state: object) => void) => tell({ app_state: look.appState }),
    },
    IntentAndroid: { getInitialURL: async () => look.link ?? null },
    StatusBarManager: {
      ...constants({ HEIGHT: insets.top, DEFAULT_BACKGROUND_COLOR: 0 }),
      getHeight: (tell: (size: object) => void) => tell({ height: insets.top }),
    },
    RNCSafeAreaContext: {
      getConstants: () => ({
        initialWindowMetrics: look.appState === 'active' ? { insets, frame: { x: 0, y: 0, ...window } } : null,
      }),
    },
    BlobModule: constants({ BLOB_URI_SCHEME: 'content', BLOB_URI_HOST: 'blobs' }),
    RNCNetInfo: {
      getCurrentState: async () => ({
        type: 'wifi',
        isConnected: true,
        isInternetReachable: true,
        details: { isConnectionExpensive: false },
      }),
    },
    RNCAsyncStorage: {
      multiGet: (keys: string[], tell: Tell) =>
        tell(
          null,
          keys.map((key) => [key, stored.get(key) ?? null]),
        ),
      multiSet(pairs: [string, string][], tell: Tell) {
        for (const [key, value] of pairs) stored.set(key, value);
        tell(null);
      },
      multiRemove(keys: string[], tell: Tell) {
        for (const key of keys) stored.delete(key);
        tell(null);
      },
      getAllKeys: (tell: Tell) => tell(null, [...stored.keys()]),
    },
    // The person takes the day after the one that the dialog opens with.
    RNCDatePicker: {
      open: async ({ value }: { value: number }) => ({
        action: 'dateSetAction',
        timestamp: value + DAY,
        utcOffset: 0,
      }),
    },
    DialogManagerAndroid: {
      ...constants({ buttonClicked: 'buttonClicked', dismissed: 'dismissed', buttonPositive: -1, buttonNegative: -2 }),
      showAlert: alert,
    },
    AlertManager: { alertWithArgs: alert },
    // The person takes the first choice.
    ActionSheetManager: {
      showActionSheetWithOptions: (_: object, tell: (chosen: number) => void) => later(() => tell(0)),
    },
    ToastAndroid: constants({ SHORT: 0, LONG: 1, TOP: 49, BOTTOM: 81, CENTER: 17 }),
    NativeRNFBTurboApp: constants({
      // The example's build has Firebase for Android alone.
      NATIVE_FIREBASE_APPS:
        os === 'android' ? [{ appConfig: { name: '[DEFAULT]' }, options: { appId: 'app', projectId: 'project' } }] : [],
      FIREBASE_RAW_JSON: '{}',
    }),
    ImageLoader: {
      getSize: os === 'ios' ? async (uri: string) => Object.values(await imageSize(uri)) : imageSize,
      getSizeWithHeaders: imageSize,
      prefetchImage: async () => true,
    },
  };
}

const DAY = 24 * 60 * 60 * 1000;

/** What libraries ask for only to see whether it is there: parts of the other phone, of older versions, of other apps. */
const absent = new Set(
  `AccessibilityInfo AccessibilityManager EXDevLauncher ExpoGo ExpoObserve ExpoUpdates FrameRateLogger IntentAndroid
  KeyboardObserver LinkingManager NativeUnimoduleProxy PlatformLocalStorage RNC_AsyncSQLiteDBStorage RNEdgeToEdge
  RNVectorIconsManager RNVectorIconsModule SoundManager`.split(/\s+/),
);

/** Gives the app React Native's modules by name. */
export function installModules(hermes: Hermes, installed: Map<string, Members>, answersOf: Record<string, Answers>) {
  const modules = new Map(
    [...installed].map(([name, members]) => [name, createObject(hermes, members, answersOf[name])]),
  );
  const get = (name: string) => {
    if (!modules.has(name) && !absent.has(name))
      hermes.onFault(`asks for the native module ${name}, which isn't there`);
    return modules.get(name) ?? null;
  };
  hermes.global.__turboModuleProxy = get;
  hermes.global.nativeModuleProxy = new Proxy({}, { get: (_, name) => get(String(name)) });
}
