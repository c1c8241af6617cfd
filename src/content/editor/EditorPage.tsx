/*
 * Joins a web view to an editor's connection. Requests go in as injected calls of the page's
 * `runRequest`; what the page posts comes out as JSON and is passed on with the `page` object,
 * through which the connection can reply. If the web view's process dies, the connection is told
 * to disconnect.
 */
import { NavigationContext } from '@react-navigation/native';
import { use, useEffect, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, TextInput, type StyleProp, type ViewStyle } from 'react-native';
import { toScriptLiteral } from '@/lib/escape';
import { isKeyboardShown } from '@/platform/keyboard';
import { isAndroid, isIos } from '@/platform/os';
import { WebView } from '@/platform/webView';
import type { EditorConnection, Page } from './connection';

export interface EditorPageProps {
  connection: EditorConnection;
  scrollEnabled: boolean;
  style: StyleProp<ViewStyle>;
}

/**
 * The page is loaded from a string and has an about: address. Other addresses are refused, so a
 * link in the text can't replace the editor.
 */
const staysOnPage = ({ url }: { url: string }) => url.startsWith('about:');

/** The web view with the editor's page, whose script is loaded when the first editor is shown. */
export function EditorPage({ connection, scrollEnabled, style }: EditorPageProps) {
  const webView = useRef<ComponentRef<typeof WebView>>(null);
  const hiddenField = useRef<ComponentRef<typeof TextInput>>(null);
  // Empty until the import resolves, and no web view is drawn before that.
  const [source, setSource] = useState<{ html: string }>();

  useEffect(() => {
    void import('./pageHtml').then(({ pageHtml }) => setSource({ html: pageHtml }));
  }, []);

  const screen = use(NavigationContext);
  // An iPhone's keyboard would stay over the next screen.
  useEffect(
    () => (isIos ? screen?.addListener('blur', () => connection.handle.blur()) : undefined),
    [screen, connection],
  );

  // Made anew with each render, but it reaches everything through refs, so one that the connection
  // received earlier keeps working.
  const page: Page = {
    // The closing `true` gives the script a plain result, without which an injected script can
    // fail silently.
    send: (request) => webView.current?.injectJavaScript(`runRequest(${toScriptLiteral(request)}); true;`),
    takeFocus() {
      // Android opens its keyboard for a native field, but not for a page that nobody has touched.
      if (!isKeyboardShown()) hiddenField.current?.focus();
      // Comes second, so that the page takes the focus over from the hidden field.
      webView.current?.requestFocus();
    },
  };

  return (
    <>
      {isAndroid && <TextInput ref={hiddenField} aria-hidden tabIndex={-1} style={styles.hidden} />}
      {source && (
        <WebView
          ref={webView}
          testID="rich-text-editor"
          source={source}
          originWhitelist={['*']}
          onShouldStartLoadWithRequest={staysOnPage}
          onMessage={({ nativeEvent }) => connection.receive(JSON.parse(nativeEvent.data), page)}
          onContentProcessDidTerminate={() => connection.disconnect()}
          onRenderProcessGone={() => connection.disconnect()}
          keyboardDisplayRequiresUserAction={false}
          hideKeyboardAccessoryView
          automaticallyAdjustContentInsets={false}
          scrollEnabled={scrollEnabled}
          showsVerticalScrollIndicator={false}
          nestedScrollEnabled={false}
          overScrollMode="never"
          bounces={false}
          style={style}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({ hidden: { position: 'absolute', width: 1, height: 1, padding: 0, opacity: 0 } });
