/*
 * Shows a text with input fields in place of its blanks, as a web page or as native views,
 * depending on a setting of the custom code. The pieces of the text are joined with inputs that
 * carry the texts entered so far. What is typed comes back through inputChange, by the blank's
 * name, from both kinds of input. A custom component can replace the whole text and gets the same
 * props.
 */
import { useCallback, useMemo, useRef, useState, type ComponentRef } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { HtmlRenderer } from '@/content/html/HtmlRenderer';
import type { ElementProps, HtmlRendererProps } from '@/content/html/types';
import { wrapQuestionHtml } from '@/content/webView/pages';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { elementDomTempering } from '@/lib/html';
import { DEVICE_WIDTH, useTheme } from '@/ui/theme';
import { clozePieces } from '../../answers/forms';
import { reportFocusInPage } from '../../components/keyboard';
import { outline } from '../choiceLook';
import type { QuestionProps } from '../types';
import { useAnswer } from '../useAnswer';
import { useLinkPress } from '../useLinkPress';
import { InputBridgeWebView, type InputBridgeProps } from './InputBridgeWebView';
import { clozeRules, withInputs } from './page';

type TextProps = Omit<InputBridgeProps, 'source' | 'onInputFocus'> &
  Pick<HtmlRendererProps, 'tagsStyles' | 'baseStyle' | 'domVisitors' | 'renderersProps' | 'renderers'> & {
    /**
     * Its shape decides how the text is drawn: a full page goes to the web view, a bare text to
     * the native renderer.
     */
    source: { html: string } | { questionText: string };
    computedWidth: number;
  };

function ClozeText({ source, computedWidth, ...props }: TextProps) {
  const page = useRef<ComponentRef<typeof View>>(null);
  if ('html' in source) {
    // A web view's inputs are no native views, so a strip of no height stands in for the focused
    // one. With the page at 200 in the window and the input ending 140 below its top, it is
    // reported at 340.
    const lift = (inputEnd: number) =>
      reportFocusInPage({
        measureInWindow: (tell) => page.current?.measureInWindow((x, y, width) => tell(x, y + inputEnd, width, 0)),
      });
    return (
      <View ref={page}>
        <InputBridgeWebView {...props} source={source} onInputFocus={lift} />
      </View>
    );
  }
  // The native inputs report through renderers.input, so neither inputChange nor the page's styles
  // are passed on here.
  const { tagsStyles, baseStyle, domVisitors, renderersProps, renderers } = props;
  return (
    <HtmlRenderer
      source={{ html: source.questionText }}
      allowedAllTags
      contentWidth={computedWidth}
      {...{ tagsStyles, baseStyle, domVisitors, renderersProps, renderers }}
    />
  );
}

const tagsStyles = { p: { marginBottom: 10 }, rawtext: { marginBottom: 10 } };

/** A text with blanks to fill in. */
export function ClozeAnswerQuestion(props: QuestionProps) {
  const { object } = props;
  const theme = useTheme();
  const onLinkPress = useLinkPress();
  const [answer, changeAnswer] = useAnswer(props);
  const { quizApi, quizAnswersApi } = getExternalCodeSetup();
  const { QuestionClosedComponent } = quizAnswersApi;
  const isWebView = quizApi.questionClosedRenderMode === 'webview';
  // From here on the inputs hold their own texts. Custom code is given them with each change.
  const [firstText] = useState(() => withInputs(clozePieces(object), answer.inputs));
  const questionText = QuestionClosedComponent ? withInputs(clozePieces(object), answer.inputs) : firstText;

  // Works on the answer as it is when the change is applied, so a callback kept from the first
  // render, as the web view keeps it, doesn't write back old texts.
  const inputChange = useCallback(
    (name: unknown, value: unknown) =>
      changeAnswer((now) => {
        const { inputs = [] } = now;
        // Names come as strings from the HTML, but a number is accepted too. With inputs ['a',
        // 'b'] and the name '1', the second text is replaced and 'a' stays.
        const blank = inputs.findIndex((_, at) => at === name || String(at) === name);
        // An unknown name or a value that isn't text leaves the answer as it was, and so does an
        // answer that has no inputs yet.
        if (blank < 0 || typeof value !== 'string') return now;
        return { inputs: inputs.map((text, at) => (at === blank ? value : text)) };
      }),
    [changeAnswer],
  );

  // Without a custom component questionText stays the same while one types, so typing alone gives
  // the native renderer no new source. New renderers or a new source could make it rebuild the
  // inputs and lose the focus.
  const text = useMemo(() => {
    const { global, colors, typography, htmlAdjustedCss } = theme;
    const htmlStylesCss = htmlAdjustedCss + theme.htmlStylesCss + clozeRules(colors);
    const computedWidth = DEVICE_WIDTH - 66;
    const input = ({ tnode: { attributes } }: ElementProps) => (
      <TextInput
        defaultValue={attributes.value}
        autoCorrect={false}
        autoCapitalize="none"
        onChangeText={(value) => inputChange(attributes.name, value)}
        style={[global.quizTextInput, global.quizInput, styles.input]}
      />
    );
    // Must match the check in ClozeText, which looks for html in the source.
    return {
      source: isWebView ? { html: wrapQuestionHtml(questionText, htmlStylesCss) } : { questionText },
      webViewStyle: styles.webView,
      baseStyle: global.content,
      domVisitors: { onElement: elementDomTempering(computedWidth) },
      renderersProps: { a: { onPress: onLinkPress } },
      renderers: { input },
      typography,
      htmlStylesCss,
      htmlAdjustedCss,
      computedWidth,
    };
  }, [theme, isWebView, questionText, inputChange, onLinkPress]);

  return (
    <View style={[theme.global.courseRoundBox, outline, styles.box]}>
      <HookComponent
        Default={ClozeText}
        Custom={QuestionClosedComponent}
        contentId={object.options[0]?.title}
        {...text}
        {...{ isWebView, inputChange, tagsStyles }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { marginTop: 10, paddingHorizontal: 16, paddingTop: 20, paddingBottom: 8 },
  webView: { backgroundColor: 'transparent' },
  input: { marginVertical: 6 },
});
