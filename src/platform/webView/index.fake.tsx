import { type Ref, useImperativeHandle } from 'react';
import { View } from 'react-native';
import type { WebViewMessageEvent, WebViewProps } from 'react-native-webview';
import { openPage } from './page.fake';

/** The scripts that the app ran in pages after they were loaded. */
export const injectedScripts: string[] = [];
/** The addresses that the app has loaded a second time. */
export const reloads: string[] = [];

const noPage = () => {};

/**
 * A web view without a page. Tests read its props and send its events themselves: "message" comes from the page,
 * "frameMessage" from a frame in it, and "click" is somebody's press on the page.
 */
export function WebView({ ref, ...props }: WebViewProps & { ref?: Ref<unknown> }) {
  useImperativeHandle(ref, () => ({
    injectJavaScript: (script: string) => void injectedScripts.push(script),
    postMessage: noPage,
    reload: () => void reloads.push(props.source && 'uri' in props.source ? props.source.uri : ''),
    goBack: noPage,
    goForward: noPage,
    requestFocus: noPage,
  }));
  const { onMessage } = props;
  const pageThatSends = (event?: WebViewMessageEvent) =>
    openPage(props, (data) => {
      onMessage?.({ ...event, nativeEvent: { ...event?.nativeEvent, data } } as WebViewMessageEvent);
    });
  const ofPage = {
    onMessage: (event: WebViewMessageEvent) => pageThatSends(event).say(event.nativeEvent.data),
    onFrameMessage: onMessage,
    onClick: () => pageThatSends().click(true),
  };
  return <View testID="web-view" {...props} {...ofPage} />;
}

export default WebView;

WebView.isFileUploadSupported = async () => true;
