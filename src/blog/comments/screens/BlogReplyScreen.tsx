/*
 * Lets the user write a comment or a reply on a full screen and post it. The text lives in the
 * editor context, starts from a kept draft and is sent with the header's button. `useSending`
 * follows the request and closes the screen once the comment is posted, and its results go to
 * `useKeptDraft`, which looks after the draft.
 */
import { StyleSheet, TextInput, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Header } from '@/content/composer/Header';
import { PageAboveBar } from '@/content/composer/PageAboveBar';
import { useDraft, useKeptDraft } from '@/content/composer/useDraft';
import { useSending } from '@/content/composer/useSending';
import { useInitialText, useSetText, useText, withRichText } from '@/content/editor/context';
import { useWithoutTabBar, whenInView, type ScreenInputs } from '@/navigation';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { blogComment, commentPosted } from '../actions';

/** Where a comment on a post is written, on a screen of its own. */
function BlogReplyScreen({ navigation, route }: ScreenInputs<'BlogReplyScreen'>) {
  const { id, blog, parent = 0 } = route.params ?? {};
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  const post = id ?? blog?.id ?? 0;
  // Each pair of post and parent has a draft of its own: a new comment on post 12 uses `answer to
  // 0 on post 12`, and a reply to comment 5 there uses `answer to 5 on post 12`.
  const kept = useDraft(`answer to ${parent} on post ${post}`);
  useInitialText(kept.draft?.text);
  const text = useText();
  const { setText } = useSetText();
  // Text of spaces alone becomes an empty string, which keeps the form invalid, while the input
  // still shows what was typed.
  const content = text.trim();
  const { isSending, send, getPending, answer } = useSending(commentPosted, () =>
    whenInView(navigation, navigation.goBack),
  );
  const discard = useKeptDraft(kept, { more: {}, getPending, isSent: Boolean(answer) });
  useWithoutTabBar(navigation);

  // The header gets this in place of the navigation's own `goBack`, so that cancelling there also
  // runs `discard`.
  const cancel = () => {
    discard();
    navigation.goBack();
  };
  const submit = () => send(() => dispatch(blogComment({ post, content, parent })));

  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        navigation={{ goBack: cancel }}
        title={t('blog:commentTitle')}
        cancelLabel={t('blog:cancelComment')}
        postLabel={t('blog:createComment')}
        isFormValid={content !== ''}
        submitLoading={isSending}
        handleSubmit={submit}
      />
      <PageAboveBar>
        <TextInput
          autoFocus
          multiline
          value={text}
          onChangeText={setText}
          placeholder={t('blog:replyPlaceholder')}
          placeholderTextColor={colors.descLightTextColor}
          style={[global.text, styles.fill, styles.text]}
        />
      </PageAboveBar>
    </View>
  );
}

export default withRichText(BlogReplyScreen);

const styles = StyleSheet.create({ fill: { flex: 1 }, text: { padding: GUTTER, textAlignVertical: 'top' } });
