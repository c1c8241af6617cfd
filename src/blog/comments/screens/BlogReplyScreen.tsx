import { useState } from 'react';
import { StyleSheet, TextInput, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { Header } from '@/content/composer/Header';
import { PageAboveBar } from '@/content/composer/PageAboveBar';
import { useSending } from '@/content/composer/useSending';
import { withRichText } from '@/content/editor/context';
import { useWithoutTabBar, whenInView, type ScreenInputs } from '@/navigation';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { blogComment, commentPosted } from '../actions';

/** Where a comment on a post is written, on a screen of its own. */
function BlogReplyScreen({ navigation, route }: ScreenInputs<'BlogReplyScreen'>) {
  const { id, blog, parent = 0 } = route.params ?? {};
  const { t, global, colors } = useLook();
  const dispatch = useDispatch();
  const [text, setText] = useState('');
  const content = text.trim();
  const { isSending, send } = useSending(commentPosted, () => whenInView(navigation, navigation.goBack));
  useWithoutTabBar(navigation);

  const submit = () => send(() => dispatch(blogComment({ post: id ?? blog?.id ?? 0, content, parent })));

  return (
    <View style={[styles.fill, { backgroundColor: colors.bodyFrontBg }]}>
      <Header
        navigation={navigation}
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
