import { useEffect, useRef, type ReactNode } from 'react';
import { Pressable, StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { PostInSelector } from '@/activity/post/postIn/PostInSelector';
import type { Group } from '@/api/records';
import { tileStyles } from '@/content/composer/attachments/tiles';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { Header } from '@/content/composer/Header';
import { VIDEO_PREVIEW_HEIGHT, VIDEO_PREVIEW_WIDTH } from '@/content/composer/sizes';
import type { ComposerPageApi, ComposerSubmission } from '@/content/composer/types';
import { t as translate, type TextKey } from '@/i18n';
import type { Navigation } from '@/navigation';
import { actionSheet } from '@/platform/alert';
import { isIos } from '@/platform/os';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { Icon } from '@/ui/icons';
import { GUTTER, textRTLStyleFix } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { photoActions, type MediaType } from '../photos/actions';

export const publicPrivacy = { text: 'Public', value: 'public' };

/** Asks where the files come from, and opens that picker. False if the member chose neither. */
export async function pickFromPhone(api: ComposerPageApi, type: MediaType) {
  const labels: TextKey[] = [
    'actionSheet:camera',
    'actionSheet:gallery',
    ...(isIos ? ['actionSheet:cancel' as const] : []),
  ];
  const pickers = type === 'video' ? [api.takeVideo, api.pickVideo] : [api.takePicture, api.pickImage];
  const pick =
    pickers[
      await actionSheet(
        labels.map((label) => translate(label)),
        2,
      )
    ];
  pick?.();
  return Boolean(pick);
}

/** The last of the previews, which adds more. */
export function AddTile({ type, onPress }: { type: MediaType; onPress: () => void }) {
  const { t, colors } = useLook();
  const isVideo = type === 'video';
  return (
    <Pressable
      role="button"
      aria-label={t(isVideo ? 'album:uploadVideosTitle' : 'album:uploadPhotosTitle')}
      onPress={onPress}
      style={[tileStyles.square, isVideo ? styles.addVideo : styles.addPhoto, { backgroundColor: colors.bodyBg }]}
    >
      <Icon
        icon={isVideo ? { fontIconName: 'plus', weight: 300 } : { fontIconName: 'image-plus', weight: 400 }}
        size={30}
        tintColor={colors.linkColor}
      />
    </Pressable>
  );
}

interface Props {
  navigation: Navigation;
  texts: Record<'title' | 'cancel' | 'post' | 'placeholder', TextKey>;
  isSending?: boolean;
  renderMedia: (api: ComposerPageApi) => ReactNode;
  group?: Group;
  initialPrivacy: typeof publicPrivacy;
  onSelectPrivacy: (value: string) => void;
  onSubmit: (submission: ComposerSubmission) => void;
}

const noToolbar = () => null;

/** A text, previews of what is uploaded, and a privacy: the page on which photos, videos and albums are created. */
export function MediaForm(props: Props) {
  const { navigation, texts } = props;
  const { t, global, colors } = useLook();
  const { height } = useWindowDimensions();
  const dispatch = useDispatch();
  const input = useRef({ text: '' });
  // Stops the uploads that nothing will carry now.
  useEffect(() => () => void dispatch(photoActions.photoCreationExit()), [dispatch]);

  const renderPage = (api: ComposerPageApi) => (
    <>
      <Header
        navigation={navigation}
        title={t(texts.title)}
        cancelLabel={t(texts.cancel)}
        postLabel={t(texts.post)}
        handleSubmit={api.handleSubmit}
        submitLoading={props.isSending}
        isUploading={api.isUploading}
      />
      <KeyboardAwareScrollContainer contentContainerStyle={[styles.page, { paddingBottom: api.bottomOffset + GUTTER }]}>
        <TextInput
          multiline
          autoFocus
          onChangeText={(text) => (input.current.text = text)}
          placeholder={t(texts.placeholder)}
          placeholderTextColor={colors.placeholderColor}
          style={[global.text, styles.input, { maxHeight: height / 4 }, textRTLStyleFix()]}
        />
        <View style={styles.previews}>{props.renderMedia(api)}</View>
        <PostInSelector
          disableSelection
          initialGroup={props.group}
          initialPrivacy={props.initialPrivacy}
          onSelectPrivacy={props.onSelectPrivacy}
        />
      </KeyboardAwareScrollContainer>
    </>
  );
  return (
    <ComposerContainer
      navigation={navigation}
      textInputRef={input}
      renderPage={renderPage}
      renderKeybordOptions={noToolbar}
      animateBottom={false}
      onSubmit={props.onSubmit}
      containerStyle={{ backgroundColor: colors.bodyFrontBg }}
    />
  );
}

const styles = StyleSheet.create({
  page: { padding: GUTTER, gap: 14 },
  input: { minHeight: 40, padding: 0, fontSize: 17, textAlignVertical: 'top' },
  previews: { flexDirection: 'row', flexWrap: 'wrap' },
  addPhoto: { borderRadius: 11 },
  addVideo: { width: VIDEO_PREVIEW_WIDTH, height: VIDEO_PREVIEW_HEIGHT, borderRadius: 4 },
});
