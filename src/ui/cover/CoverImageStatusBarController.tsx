/*
 * Chooses light or dark status bar symbols for a screen with a cover. Without an image the choice
 * falls once, on mounting, from the background colour. With one, a hidden web view draws the
 * picture on a canvas, averages the rows behind the status bar and posts the number back, which
 * hear turns into a style. Both ways end in StatusBarManager and in the caller's onSetStatusStyle.
 */
import { useEffect, useEffectEvent } from 'react';
import { StyleSheet, View } from 'react-native';
import { isIos } from '@/platform/os';
import { WebView, type WebViewMessageEvent } from '@/platform/webView';
import { isColorDark } from '@/lib/colors';
import { toScriptLiteral } from '@/lib/escape';
import { StatusBarManager, type BarStyle } from '../device/statusBar';
import { BARHEIGHT } from '../theme';

/** Between black and white. */
const MID_BRIGHTNESS = 127.5;

interface Props {
  /** The cover's address. */
  image?: string;
  /**
   * Used only when there is no image.
   */
  backgroundColor?: string;
  onSetStatusStyle?: (style: BarStyle) => unknown;
  /** Told only of a cover without a picture. */
  onSetMainStyle?: (style: BarStyle) => unknown;
}

/** Draws the cover and tells how bright it is where the status bar lies. */
const measuringPage = (image: string) => `<canvas></canvas><script>
const image = new Image();
image.onload = () => {
  const canvas = document.querySelector('canvas');
  canvas.width = image.width;
  canvas.height = image.height;
  const context = canvas.getContext('2d');
  context.drawImage(image, 0, 0);
  const { data } = context.getImageData(0, 0, image.width, ${BARHEIGHT});
  let sum = 0;
  for (let at = 0; at < data.length; at += 4) sum += Math.floor((data[at] + data[at + 1] + data[at + 2]) / 3);
  const statusBrightness = Math.floor(sum / (image.width * ${BARHEIGHT}));
  window.ReactNativeWebView.postMessage(JSON.stringify({ statusBrightness }));
};
image.src = ${toScriptLiteral(image)};
</script>`;

/** The brightness that a page reports. */
const readBrightness = (message: string): number | undefined => {
  try {
    const { statusBrightness } = JSON.parse(message) as { statusBrightness?: unknown };
    return typeof statusBrightness === 'number' ? statusBrightness : undefined;
  } catch {
    // A message of "null" parses well but can't be destructured, so it ends here too, like text
    // that isn't JSON.
    return undefined;
  }
};

const originOf = (url: string) => /^[a-z]+:\/\/[^/]+/i.exec(url)?.[0];

/** Lets the status bar be read over a cover. */
export const CoverImageStatusBarController = ({ image, backgroundColor, onSetStatusStyle, onSetMainStyle }: Props) => {
  const start = useEffectEvent(() => {
    if (image) return;
    // A missing colour counts as light and so gets dark symbols.
    const isDark = Boolean(backgroundColor) && isColorDark(backgroundColor);
    const style = isDark ? StatusBarManager.lightStyle : StatusBarManager.darkStyle;
    if (isIos) StatusBarManager.setBarStyle(style);
    onSetStatusStyle?.(style);
    onSetMainStyle?.(style);
  });
  // Runs once per mount, so later props change nothing here. CoverScreen uses the image as key,
  // which mounts this anew for another picture.
  useEffect(() => start(), []);

  const hear = ({ nativeEvent }: WebViewMessageEvent) => {
    const brightness = readBrightness(nativeEvent.data);
    if (brightness === undefined) return;
    // The page rounds down to whole numbers, so 127 gives light symbols and 128 dark ones.
    const style = brightness > MID_BRIGHTNESS ? StatusBarManager.darkStyle : StatusBarManager.lightStyle;
    StatusBarManager.setBarStyle(style);
    onSetStatusStyle?.(style);
  };

  // Where the cover doesn't reach below the status bar there is nothing to measure.
  if (!image || BARHEIGHT === 0) return null;
  // The page must be mounted for its script to run, hence a transparent view of one point outside
  // the layout.
  return (
    <View aria-hidden style={styles.hidden}>
      <WebView
        originWhitelist={['*']}
        source={{ html: measuringPage(image), baseUrl: originOf(image) }}
        onMessage={hear}
        style={styles.hidden}
      />
    </View>
  );
};

const styles = StyleSheet.create({ hidden: { position: 'absolute', width: 1, height: 1, opacity: 0 } });
