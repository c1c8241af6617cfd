import type { BottomTabNavigationProp } from '@react-navigation/bottom-tabs';
import { useIsFocused, useNavigation, type ParamListBase } from '@react-navigation/native';
import { useEffect, useEffectEvent } from 'react';
import { TQAppTabs } from './index';

/** Calls when the tab is pressed whose screen is in view already, which leads back to the screen's top. */
export const useTabPress = (onPress: () => unknown) => {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const press = useEffectEvent(onPress);
  useEffect(() => {
    if (!isFocused) return undefined;
    const tabs = navigation.getParent<BottomTabNavigationProp<ParamListBase> | undefined>(TQAppTabs as never);
    return tabs?.addListener('tabPress', () => void press());
  }, [navigation, isFocused]);
};
