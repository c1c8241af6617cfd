import { memo } from 'react';
import { ActivityIndicator, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import { isObject } from '@/api';
import { AutoHeightWebView } from '@/content/webView/AutoHeightWebView';
import { blockExternalLinksClicks } from '@/content/webView/blockExternalLinksClicks';
import { generateInjectCssScript, tryCatchBlock } from '@/content/webView/scripts';
import { generateAssetsFontCss, type ThemeRecord } from '@/ui/theme';

const INPUT_CHANGE = 'ON_PLEXARN_INPUT_CHANGE';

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
};`);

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
  webViewStyle?: StyleProp<ViewStyle>;
}

/** A page whose inputs tell the app what is typed. It is drawn once: a reload would take the keyboard away. */
export const InputBridgeWebView = memo(
  ({ source, inputChange, typography, htmlStylesCss, htmlAdjustedCss, webViewStyle }: InputBridgeProps) => (
    <AutoHeightWebView
      source={source}
      originWhitelist={['*']}
      injectedJavaScript={
        bridgeScript +
        generateInjectCssScript(generateAssetsFontCss(typography.bodyText.family), htmlStylesCss, htmlAdjustedCss)
      }
      onMessage={({ nativeEvent }) => {
        const message = parse(nativeEvent.data);
        if (isObject(message) && message.type === INPUT_CHANGE) inputChange(message.inputName, message.inputValue);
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
