/*
 * Plays the source element of an audio or video in a web view, on a page made for that one
 * address. The element's type decides between the two kinds of player, and the navigation object
 * decides whether the player is mounted at all. Focus and blur events make the wrapper ask again,
 * so the web view goes on leaving the screen and is made anew on return.
 */
import { useCallback, useSyncExternalStore, type ReactNode } from 'react';
import type { ViewStyle } from 'react-native';
import { getBaseUrl } from '@/lib/urls';
import { select } from '@/platform/os';
import { DEVICE_WIDTH } from '@/ui/theme';
import { AppWebView } from '../../webView/AppWebView';
import { mediaPage } from '../../webView/mediaPages';
import type { ElementRenderer } from '../types';
import { addressOf } from './address';

export interface FocusSource {
  isFocused: () => boolean;
  addListener?: (event: 'focus' | 'blur', listener: () => void) => () => void;
}

/** Leaving the screen takes its players away, which stops them. */
function WhileFocused({ navigation, children }: { navigation: FocusSource; children: ReactNode }) {
  // Kept the same for one navigation object, since a new function on each render would make React
  // unsubscribe and subscribe again.
  const subscribe = useCallback(
    (listener: () => void) => {
      // Without addListener there is nothing to stop, and focus is then read only when something
      // else causes a render.
      const stops = [navigation.addListener?.('focus', listener), navigation.addListener?.('blur', listener)];
      return () => stops.forEach((stop) => stop?.());
    },
    [navigation],
  );
  return useSyncExternalStore(subscribe, () => navigation.isFocused()) ? children : null;
}

/**
 * Looked up by the exact type: a missing one, or one with codecs added, finds no kind and draws
 * nothing.
 */
const kinds = new Map<string | undefined, 'audio' | 'video'>([
  ['audio/mpeg', 'audio'],
  ['audio/wav', 'audio'],
  ['video/mp4', 'video'],
]);
const sizes = { audio: { height: select({ android: 57, ios: 54 }) }, video: { height: 200, marginTop: 10 } };
const head = '<meta name="viewport" content="width=device-width, initial-scale=0.8,user-scalable=yes">';

export const sourceRenderer =
  (navigation: FocusSource | undefined, colors: { bodyBg: string }, pageStyle: ViewStyle = {}): ElementRenderer =>
  (element) => {
    const { type = '' } = element.tnode.attributes;
    const kind = kinds.get(type);
    const url = addressOf(element);
    if (!navigation || !kind || !url) return null;

    // The page inside gets the same background and width as the caller's pageStyle asks for, or
    // the defaults. CSS needs a unit, so a width of 300 becomes "300px", while "90%" passes as it
    // is.
    const { backgroundColor = colors.bodyBg, width = '90%' } = pageStyle;
    const page = {
      backgroundColor: String(backgroundColor),
      width: typeof width === 'string' ? width : `${Number(width)}px`,
    };
    // The weakest of the styles: the size for the kind, the element's own style and pageStyle
    // follow it in that order, and the later ones win.
    const usualStyle = { width: DEVICE_WIDTH, maxWidth: '100%', backgroundColor: colors.bodyBg } as const;
    return (
      <WhileFocused navigation={navigation}>
        <AppWebView
          source={{ html: mediaPage({ kind, url, types: [type], head, ...page }), baseUrl: getBaseUrl(url) }}
          originWhitelist={['*']}
          allowsFullscreenVideo
          mediaPlaybackRequiresUserAction
          allowsInlineMediaPlayback
          containerStyle={{ flex: 0 }}
          style={[usualStyle, { flex: 0 }, sizes[kind], element.style, pageStyle]}
        />
      </WhileFocused>
    );
  };
