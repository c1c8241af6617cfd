// Only bare imports run in the order in which they stand (see metro.config.js).
import './customCode';
import '@/platform/atStart';
import './featureParts';
import './routes';
import { registerRootComponent } from 'expo';
import { createElement, useEffect } from 'react';
import { AppRegistry, LogBox } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { setUpTrackPlayer } from '@/content/audio/playbackService';
import { getExternalCodeSetup } from '@/hooks';
import { followed } from '@/navigation/links/followed';
import { SoftInputMode } from '@/platform/softInput';
import { keepLaunchScreen } from '@/platform/splash';
import { buildConfig } from '@/store/config';
import { loadIconFonts } from '@/ui/icons';
import { ConsoleManager, silenceTimings } from './failures/consoleManager';
import { initBagsnag } from './failures/crashReports';
import { MultiSiteRootWrapper } from './root/MultiSiteRootWrapper';
import { useWasSeen } from './root/useWasSeen';
import { withAppSwitch } from './appSwitch';

keepLaunchScreen();
silenceTimings();
SoftInputMode.set(SoftInputMode.ADJUST_RESIZE);
new ConsoleManager().init();
void initBagsnag(buildConfig);
void loadIconFonts();
getExternalCodeSetup().entryPointApi.entryPointFunctions.forEach((run) => run());

const EnhancedMultiSiteRootWrapper = withAppSwitch(MultiSiteRootWrapper);
/** Screens measure the window once, when their files load. Until the app is seen there is none. */
const Root = () => {
  const wasSeen = useWasSeen();
  // Android may close the window alone, and the same link may open the next one.
  useEffect(() => () => followed.clear(), []);
  if (!wasSeen) return null;
  return createElement(GestureHandlerRootView, { style: { flex: 1 } }, createElement(EnhancedMultiSiteRootWrapper));
};

// The phones start this one, the browser the other.
AppRegistry.registerComponent('tqApp', () => Root);
registerRootComponent(Root);
if (getExternalCodeSetup().configApi.trackPlayerEnabled) setUpTrackPlayer();
LogBox.ignoreAllLogs();
