import { type Ref, useImperativeHandle } from 'react';
import { View } from 'react-native';
import type { WebViewProps } from 'react-native-webview';

/** The scripts that the app ran in pages after they were loaded. */
export const injectedScripts: string[] = [];

const noPage = () => {};

/** A web view without a page. Tests read its props and send its events, as "message" or "loadEnd", themselves. */
export function WebView({ ref, ...props }: WebViewProps & { ref?: Ref<unknown> }) {
  useImperativeHandle(ref, () => ({
    injectJavaScript: (script: string) => void injectedScripts.push(script),
    postMessage: noPage,
    reload: noPage,
    goBack: noPage,
    goForward: noPage,
    requestFocus: noPage,
  }));
  return <View testID="web-view" {...props} />;
}

export default WebView;

WebView.isFileUploadSupported = async () => true;
