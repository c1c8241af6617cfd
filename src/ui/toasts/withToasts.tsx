/*
 * Wraps a component so that the outcomes `useToasts` finds in the store are told over it. Android
 * hands each text to `showToast` and drops its kind, while elsewhere a `ToastStack` is drawn after
 * the component.
 */
import type { ComponentType } from 'react';
import { StyleSheet, View } from 'react-native';
import { isAndroid } from '@/platform/os';
import { showToast } from '@/platform/toast';
import { ToastStack, useToastStack } from './ToastStack';
import { useToasts } from './useToasts';

const SystemToasts = () => {
  useToasts((_kind, text) => showToast(text));
  return null;
};

const AppToasts = () => {
  const { show, ...stack } = useToastStack();
  useToasts(show);
  return <ToastStack {...stack} />;
};

/**
 * Chosen once, when the module loads, so the component never changes between renders.
 */
const Toasts = isAndroid ? SystemToasts : AppToasts;

/** Lets people hear how their requests ended, whatever screen they are on. */
export const withToasts = <Props extends object>(Component: ComponentType<Props>) => {
  const WithToasts = (props: Props) => (
    <View style={styles.screen}>
      <Component {...props} />
      <Toasts />
    </View>
  );
  return WithToasts;
};

const styles = StyleSheet.create({ screen: { flex: 1 } });
