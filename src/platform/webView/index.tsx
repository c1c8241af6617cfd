import { WebView } from 'react-native-webview';

export { WebView };
export type { WebViewMessageEvent, WebViewNavigation, WebViewProps } from 'react-native-webview';
export type { ShouldStartLoadRequest } from 'react-native-webview/lib/WebViewTypes';

/** The library's types leave this method out. */
type WithUploads = typeof WebView & { isFileUploadSupported: () => Promise<boolean> };

/** Whether pages can offer files of the phone for upload. */
export const isFileUploadSupported = (): Promise<boolean> => (WebView as WithUploads).isFileUploadSupported();
