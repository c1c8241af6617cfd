import 'expo';
import './customCode';
import { createElement } from 'react';
import { AppRegistry, LogBox } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { getExternalCodeSetup } from '@/hooks';
import { SoftInputMode } from '@/platform/softInput';
import { keepLaunchScreen } from '@/platform/splash';
import { buildConfig } from '@/store/config';
import { ConsoleManager, silenceTimings } from './failures/consoleManager';
import { initBagsnag } from './failures/crashReports';
import { MultiSiteRootWrapper } from './root/MultiSiteRootWrapper';
import { withAppSwitch } from './appSwitch';

keepLaunchScreen();
silenceTimings();
SoftInputMode.set(SoftInputMode.ADJUST_RESIZE);
new ConsoleManager().init();
void initBagsnag(buildConfig);
getExternalCodeSetup().entryPointApi.entryPointFunctions.forEach((run) => run());

const EnhancedMultiSiteRootWrapper = withAppSwitch(MultiSiteRootWrapper);
AppRegistry.registerComponent(
  'tqApp',
  () => () =>
    createElement(GestureHandlerRootView, { style: { flex: 1 } }, createElement(EnhancedMultiSiteRootWrapper)),
);
LogBox.ignoreAllLogs();
