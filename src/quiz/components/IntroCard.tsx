/*
 * Draws what comes before the first question: the quiz's content, its form if that is asked first,
 * the materials and the start button. The content is drawn as native blocks or as a web page,
 * depending on what the quiz has. The button starts the attempt only after the form has been
 * accepted, and its label tells a new start from a continued one. Both the web page and the button
 * can be replaced through the external code setup.
 */
import { memo, useMemo } from 'react';
import { StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { BlocksRenderer } from '@/blocks/renderer/BlocksRenderer';
import { ContentWebView, type ContentWebViewProps } from '@/content/webView/ContentWebView';
import { buildEmbedUrlHeaders } from '@/content/webView/embedHeaders';
import { getExternalCodeSetup, HookComponent } from '@/hooks';
import { MaterialsList } from '@/learn/components/MaterialsList';
import { useCompleteLabels, type Labels } from '@/learn/labels';
import { buildQuizEmbedUrl } from '@/lib/embedUrls';
import { mayCarryToken } from '@/lib/urls';
import { useAppSelector } from '@/store/react/useAppSelector';
import { useOnline } from '@/store/react/useOnline';
import { AppButton } from '@/ui/buttons';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { ContentPlaceholder } from '@/ui/loaders';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import type { Attempt } from '../attempt/useAttempt';
import { QuizForm } from '../form/QuizForm';
import { hasNewerAnswers } from '../selectors';
import type { QuizViewModel } from '../viewModel';
import { useFieldAboveKeyboard } from './keyboard';

/**
 * A quiz without an address for its page draws nothing here instead of mounting a web view.
 */
const QuizPage = (props: ContentWebViewProps & { source: { uri: string } }) =>
  props.source.uri ? <ContentWebView {...props} /> : null;

/** What the quiz says about itself: as blocks, or else as the site's page. */
const QuizContent = memo(({ quiz, cookie }: { quiz: QuizViewModel; cookie?: string }) => {
  const { t, global, colors } = useLook();
  const { width } = useWindowDimensions();
  const online = useOnline();
  const { screenHooksApi, quizApi } = getExternalCodeSetup();
  const siteUrl = useAppSelector(({ config }) => config.server_url);
  const token = useAppSelector(({ auth }) => auth.token);
  const blocks = useMemo(() => quiz.contentNative, [quiz]);
  const { link } = quiz;

  // Memoized so that the web view gets the same source object until the link, site, token or
  // cookie changes.
  const source = useMemo(() => {
    const uri = link ? buildQuizEmbedUrl(link) : '';
    // A link that may not carry the token gets no headers at all, so the cookie is withheld from
    // it as well.
    if (!link || !mayCarryToken(link, siteUrl)) return { uri, headers: {} };
    const { accessToken = '' } = buildEmbedUrlHeaders(link, siteUrl, token);
    return { uri, headers: { accessToken, ...(cookie && { 'tqapp-cookie': cookie }) } };
  }, [link, siteUrl, token, cookie]);

  // The forced setting wins even over an empty list: then no blocks are drawn, and the web page
  // isn't used in their place.
  if (screenHooksApi.forceShowBlocks || blocks.length > 0) {
    return (
      <View style={styles.blocks}>
        <BlocksRenderer blocks={blocks} width={width - 40} scrollEnabled={false} isContent />
      </View>
    );
  }
  return (
    <HookComponent
      Default={QuizPage}
      Custom={quizApi.WebViewContentComponent}
      {...{ online, t, source, global, colors }}
    />
  );
});

/**
 * The button gets its state as plain props, and the same set goes to a custom one.
 */
interface StartProps {
  showStart: boolean;
  quizStartLoading: boolean;
  isResumeQuiz: boolean;
  isUnsent: boolean;
  labels: Labels;
  checkForm: () => boolean;
  startQuiz: () => void;
}

/**
 * A press checks the form first, which marks wrong fields, and then starts only if no start is
 * already loading. The remaining props are collected in `attempt`, which here is not the whole
 * attempt but just its two flags.
 */
function StartButton({ showStart, quizStartLoading, labels, checkForm, startQuiz, ...attempt }: StartProps) {
  const { t, global } = useLook();
  // Used only when there is something to resume. Unsent answers get the wording for completing,
  // since they only have to be handed in.
  const goOn = attempt.isUnsent ? 'quiz:completeInReviewButtonTitle' : 'quiz:continue';
  if (!showStart) return null;
  return (
    <View style={[global.quizStartButtonContainer, styles.bar]}>
      <AppButton
        label={t(attempt.isResumeQuiz ? goOn : 'quiz:start', { quiz: labels.quiz })}
        loading={quizStartLoading}
        onPress={() => checkForm() && !quizStartLoading && startQuiz()}
        style={global.quizStartButton}
        labelStyle={global.quizStartButtonLabel}
        loadingStyle={global.quizStartButtonLoading}
      />
    </View>
  );
}

interface Props {
  attempt: Attempt;
  loading: boolean;
  materials?: string;
  quizAssociatedCookie?: string;
  isShowingOpenCourseForGuestUser: boolean;
}

/**
 * While the record is loading, a placeholder stands in for the content and the start button is
 * hidden, but the form and the materials can already be there.
 */
export function IntroCard({ attempt, loading, materials, quizAssociatedCookie, ...props }: Props) {
  const { quiz, form, quizStartLoading, startQuiz, isUnsent, spentTime } = attempt;
  const { t, global, colors } = useLook();
  const labels = useCompleteLabels();
  const scrolling = useFieldAboveKeyboard({ returnsToTop: true });
  // Unsent answers settle it without asking the store.
  const holdsAnswers = useAppSelector((state) => isUnsent || hasNewerAnswers(state, quiz.id));
  // Answers that wait to be sent belong to an attempt past its form, so the form is neither shown
  // nor checked again.
  const asksForm = form.isBefore && !isUnsent;
  // Unsent answers or an open course for a guest are enough by themselves. Otherwise both
  // conditions count: `autoStart` false with `canTakeAgain` true shows the button, while
  // `autoStart` null hides it.
  const mayStart =
    isUnsent || props.isShowingOpenCourseForGuestUser || (quiz.autoStart !== null && Boolean(quiz.canTakeAgain));

  return (
    <>
      <KeyboardAwareScrollContainer {...scrolling} contentContainerStyle={styles.content}>
        {loading ? (
          <ContentPlaceholder base={colors.headingsColor} style={styles.placeholder} />
        ) : (
          <QuizContent quiz={quiz} cookie={quizAssociatedCookie} />
        )}
        {asksForm && (
          <View style={styles.form}>
            <QuizForm {...form.formProps} />
          </View>
        )}
        {typeof materials === 'string' && materials !== '' && (
          <View style={[styles.materials, { borderTopColor: colors.borderColor }]}>
            <Text role="heading" style={global.courseRoundBoxTitleAbove}>
              {t('lesson:materials')}
            </Text>
            <MaterialsList materials={materials} hookApi="quizApi" />
          </View>
        )}
      </KeyboardAwareScrollContainer>
      <HookComponent
        Default={StartButton}
        Custom={getExternalCodeSetup().quizApi.QuizStartButton}
        {...{ quiz, quizStartLoading, startQuiz, labels, t, global, styles }}
        // Until the record is there, the saved progress to start from isn't known.
        showStart={mayStart && !loading}
        isResumeQuiz={holdsAnswers || spentTime > 0 || (quiz.quizSaving && Boolean(quiz.quizSavedAnswers.items))}
        isUnsent={isUnsent}
        checkForm={() => !asksForm || form.checkForm()}
      />
    </>
  );
}

/**
 * The whole sheet is also passed along with the start button's props, so a custom button may
 * depend on these names.
 */
const styles = StyleSheet.create({
  content: { paddingBottom: 30 },
  placeholder: { padding: 20 },
  blocks: { paddingTop: 12, paddingHorizontal: 5 },
  form: { paddingHorizontal: GUTTER },
  materials: { marginTop: 20, marginHorizontal: GUTTER, paddingTop: 20, borderTopWidth: StyleSheet.hairlineWidth },
  bar: { position: 'relative' },
});
