import { useEffect, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { StatusBarManager } from '@/kit';
import { FadingLayer, Portal } from '@/kit/views';

interface Props {
  /** Somebody pressed the phone's back button. */
  onClose: () => void;
  backgroundColor?: string;
  children: ReactNode;
}

/** Fades in over the whole app, the tab bar too, and stays for as long as it is mounted. */
export function FullScreenPopup({ onClose, backgroundColor = '#000', children }: Props) {
  useEffect(() => StatusBarManager.lighten(), []);
  return (
    <Portal>
      <FadingLayer isShown onRequestClose={onClose} style={[styles.popup, { backgroundColor }]}>
        {children}
      </FadingLayer>
    </Portal>
  );
}

const styles = StyleSheet.create({ popup: { overflow: 'hidden' } });
