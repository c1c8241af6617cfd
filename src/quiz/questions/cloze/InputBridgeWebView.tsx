/*
 * Shows a page in a web view as high as its content and passes on what happens in its inputs. A
 * script put into the page posts JSON messages, of a changed value or of a focus, and onMessage
 * sorts them to the two callbacks. As no later props are taken in, the callbacks of the first
 * render serve for as long as the view is mounted, so they must not rely on values that change
 * with a render.
 */
import { memo } from 'react';
import { ActivityIndicator, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { isObject } from '@/api';
import { AutoHeightWebView } from '@/content/webView/AutoHeightWebView';
import { blockExternalLinksClicks } from '@/content/webView/blockExternalLinksClicks';
import { generateInjectCssScript, tryCatchBlock } from '@/content/webView/scripts';
import { generateAssetsFontCss, type ThemeRecord } from '@/ui/theme';

/**
 * Written into the script and compared in onMessage, so both ends agree on it.
 */
const INPUT_CHANGE = 'ON_PLEXARN_INPUT_CHANGE';

/**
 * The page's inputs call sendValueToBridge on each change. If posting fails, it is tried once more
 * after 300 ms with the value the input has by then. A focus adds the scroll position to the
 * input's place on screen: 120 + 30 gives 150 from the top of the page.
 */
const bridgeScript = tryCatchBlock(`document.sendValueToBridge = function (input) {
  function post() {
    var message = { inputName: input.name, inputValue: input.value, type: '${INPUT_CHANGE}' };
    window.ReactNativeWebView.postMessage(JSON.stringify(message));
  }
  try {
    post();
  } catch (notReady) {
    setTimeout(function () { try { post(); } catch (dropped) {} }, 300);
  }
};
document.addEventListener('focusin', function (event) {
  var inputEnd = event.target.getBoundingClientRect().bottom + window.scrollY;
  window.ReactNativeWebView.postMessage(JSON.stringify({ inputEnd: inputEnd }));
});`);

/**
 * Text that isn't JSON must not throw inside the message handler.
 */
function parse(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

export interface InputBridgeProps extends Pick<ThemeRecord, 'typography' | 'htmlStylesCss' | 'htmlAdjustedCss'> {
  source: { html: string };
  /** The page may send anything as a name or value. */
  inputChange: (name: unknown, value: unknown) => void;
  /** Told how far below the top of the page the input ends that has the focus. */
  onInputFocus: (end: number) => void;
  webViewStyle?: StyleProp<ViewStyle>;
}

/** A page whose inputs tell the app what is typed. It is drawn once: a reload would take the keyboard away. */
export const InputBridgeWebView = memo(
  ({
    source,
    inputChange,
    onInputFocus,
    typography,
    htmlStylesCss,
    htmlAdjustedCss,
    webViewStyle,
  }: InputBridgeProps) => (
    <AutoHeightWebView
      source={source}
      originWhitelist={['*']}
      injectedJavaScript={
        bridgeScript +
        generateInjectCssScript(generateAssetsFontCss(typography.bodyText.family), htmlStylesCss, htmlAdjustedCss)
      }
      onMessage={({ nativeEvent }) => {
        const message = parse(nativeEvent.data);
        // Valid JSON may still be null or a bare number, which has no fields to read.
        if (!isObject(message)) return;
        if (message.type === INPUT_CHANGE) inputChange(message.inputName, message.inputValue);
        if (typeof message.inputEnd === 'number') onInputFocus(message.inputEnd);
      }}
      initialHeight={20}
      startInLoadingState
      renderLoading={() => <ActivityIndicator style={styles.spinner} />}
      saveFormDataDisabled
      hideKeyboardAccessoryView
      allowWebViewNavigation={false}
      onShouldStartLoadWithRequest={blockExternalLinksClicks()}
      containerStyle={styles.wide}
      style={webViewStyle}
    />
  ),
  () => true,
);

const styles = StyleSheet.create({
  wide: { width: '100%' },
  spinner: { position: 'absolute', inset: 0, marginBottom: 20 },
});
