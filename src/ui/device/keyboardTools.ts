import { Dimensions } from 'react-native';
import { isAndroid } from '@/platform/os';

const SMALL_SCREEN_HEIGHT = 667;

/** On small Android screens the keyboard leaves no room for tools above it. */
export const showTopKeyboardTools = (hideOnSmallScreens?: boolean): boolean =>
  !(hideOnSmallScreens && isAndroid && Dimensions.get('window').height < SMALL_SCREEN_HEIGHT);
