/*
 * Builds the page that the forms for photos, videos and albums share. `ComposerContainer` hands
 * its API to `renderPage`, and `MediaPage` uses it to draw the header, the text field, the
 * previews and the privacy. The typed text lives in a ref, so typing doesn't render the form
 * again, while privacy and selected photos belong to the parent and come in through `chosen`.
 * Submitting goes from the header through `api.handleSubmit` to the parent's `onSubmit`.
 */
import { useEffect, useRef, type ReactNode } from 'react';
import { Pressable, StyleSheet, TextInput, useWindowDimensions, View } from 'react-native';
import { useDispatch } from 'react-redux';
import { getPrivacyOptions } from '@/activity/feed/selectors';
import { PostInSelector } from '@/activity/post/postIn/PostInSelector';
import type { Group } from '@/api/records';
import { tileStyles } from '@/content/composer/attachments/tiles';
import { ComposerContainer } from '@/content/composer/ComposerContainer';
import { Header } from '@/content/composer/Header';
import { VIDEO_PREVIEW_HEIGHT, VIDEO_PREVIEW_WIDTH } from '@/content/composer/sizes';
import type { ComposerPageApi, ComposerSubmission, UploadedMedia } from '@/content/composer/types';
import { useKeptDraft, type Begun, type DraftSlot } from '@/content/composer/useDraft';
import type { useFormRequest } from '@/content/composer/useFormRequest';
import { t as translate, type TextKey } from '@/i18n';
import type { Navigation } from '@/navigation';
import { actionSheet } from '@/platform/alert';
import { isIos } from '@/platform/os';
import { useAppSelector } from '@/store/react/useAppSelector';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { Icon } from '@/ui/icons';
import { GUTTER, textRTLStyleFix } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { photoActions, type MediaType } from '../photos/actions';

/**
 * Also the one privacy with a built-in label, for when the store's options have no text for it.
 */
export const PUBLIC = 'public';

/** Asks where the files come from, and opens that picker. False if the member chose neither. */
export async function pickFromPhone(api: ComposerPageApi, type: MediaType) {
  // The answer is used as an index into `pickers`, so the camera and the gallery have to stand in
  // the same order in both lists.
  const labels: TextKey[] = [
    'actionSheet:camera',
    'actionSheet:gallery',
    ...(isIos ? ['actionSheet:cancel' as const] : []),
  ];
  const pickers = type === 'video' ? [api.takeVideo, api.pickVideo] : [api.takePicture, api.pickImage];
  // There are two pickers, so 0 and 1 find one. The cancel entry at 2, or another index outside
  // the list, gives undefined and nothing opens.
  const pick =
    pickers[
      await actionSheet(
        labels.map((label) => translate(label)),
        2,
      )
    ];
  // The picker is started but not awaited, so true means that it was opened and not that a file
  // was chosen.
  pick?.();
  return Boolean(pick);
}

/** The last of the previews, which adds more. */
export function AddTile({ type, onPress }: { type: MediaType; onPress: () => void }) {
  const { t, colors } = useLook();
  // In a style array the later entry wins, so for a video the width and height of `addVideo`
  // replace those of the square.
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

/** What such a form holds beside its text and its uploads. */
export interface Chosen {
  privacy?: string;
  /** Photos that the member has on the site already. */
  selected?: UploadedMedia[];
}

interface Props {
  navigation: Navigation;
  texts: Record<'title' | 'cancel' | 'post' | 'placeholder', TextKey>;
  kept: DraftSlot<Begun<Chosen>>;
  chosen: Chosen;
  /**
   * `send` is not among these, since sending is left to the parent's `onSubmit`.
   */
  sending: Pick<ReturnType<typeof useFormRequest>, 'isSending' | 'isSent' | 'getPending'>;
  renderMedia: (api: ComposerPageApi) => ReactNode;
  group?: Group;
  /** Shown until the member chooses one. */
  initialPrivacy: string;
  /**
   * The parent has to store the value and pass it back in `chosen`, or the page goes on showing
   * the initial one.
   */
  onSelectPrivacy: (value: string) => void;
  onSubmit: (submission: ComposerSubmission) => void;
}

interface PageProps extends Props {
  api: ComposerPageApi;
  /**
   * A function and not a value, because the ref changes without a render and a passed text would
   * go stale.
   */
  getText: () => string;
  setText: (text: string) => void;
}

/**
 * Fills the container's slot for keyboard options with nothing, and stays the same function
 * between renders.
 */
const noToolbar = () => null;

/**
 * Stands as its own component because its hooks need the `api`, which exists only inside
 * `renderPage`.
 */
function MediaPage({ api, getText, setText, navigation, texts, kept, chosen, sending, ...props }: PageProps) {
  const { t, global, colors } = useLook();
  // The text field may grow to a quarter of this, so to 200 in a window of 800, and then scrolls
  // inside itself.
  const { height } = useWindowDimensions();
  const labels = useAppSelector(getPrivacyOptions);
  const privacy = chosen.privacy ?? props.initialPrivacy;
  // Site photos are neither text nor uploads in `api`, so `isBegun` reports them here. A changed
  // privacy alone doesn't set that flag, though it is passed along in `more`.
  const discard = useKeptDraft(kept, {
    api,
    more: chosen,
    isBegun: Boolean(chosen.selected?.length),
    getText,
    ...sending,
  });
  // The header gets this as its `goBack`, so its cancel button drops the draft. Leaving the screen
  // in another way doesn't run it.
  const cancel = () => {
    discard();
    navigation.goBack();
  };
  return (
    <>
      <Header
        navigation={{ goBack: cancel }}
        title={t(texts.title)}
        cancelLabel={t(texts.cancel)}
        postLabel={t(texts.post)}
        handleSubmit={api.handleSubmit}
        submitLoading={sending.isSending}
        isUploading={api.isUploading}
      />
      <KeyboardAwareScrollContainer contentContainerStyle={[styles.page, { paddingBottom: api.bottomOffset + GUTTER }]}>
        <TextInput
          multiline
          autoFocus
          defaultValue={kept.draft?.text}
          onChangeText={setText}
          placeholder={t(texts.placeholder)}
          placeholderTextColor={colors.placeholderColor}
          style={[global.text, styles.input, { maxHeight: height / 4 }, textRTLStyleFix()]}
        />
        <View style={styles.previews}>{props.renderMedia(api)}</View>
        <PostInSelector
          disableSelection
          initialGroup={props.group}
          initialPrivacy={{ value: privacy, text: labels[privacy] ?? (privacy === PUBLIC ? 'Public' : '') }}
          onSelectPrivacy={props.onSelectPrivacy}
        />
      </KeyboardAwareScrollContainer>
    </>
  );
}

/** A text, previews of what is uploaded, and a privacy: the page on which photos, videos and albums are created. */
export function MediaForm(props: Props) {
  const { colors } = useLook();
  const dispatch = useDispatch();
  const { draft } = props.kept;
  // Starts with the draft's text, the same that the field shows as its default, so a restored
  // draft can be submitted without typing a letter. `useRef` takes this value on the first render
  // only.
  const input = useRef({ text: draft?.text ?? '' });
  // Stops the uploads that nothing will carry now.
  useEffect(() => () => void dispatch(photoActions.photoCreationExit()), [dispatch]);
  // The draft's uploads are spread first, so the props written after them win if names clash.
  // Without a draft the spread adds nothing.
  return (
    <ComposerContainer
      {...draft?.attached}
      navigation={props.navigation}
      textInputRef={input}
      renderPage={(api) => (
        <MediaPage
          {...props}
          api={api}
          getText={() => input.current.text}
          setText={(text) => (input.current.text = text)}
        />
      )}
      renderKeybordOptions={noToolbar}
      animateBottom={false}
      onSubmit={props.onSubmit}
      containerStyle={{ backgroundColor: colors.bodyFrontBg }}
    />
  );
}

/**
 * `addVideo` shares its measures with the composer's video previews, so the tile that adds more
 * has their size.
 */
const styles = StyleSheet.create({
  page: { padding: GUTTER, gap: 14 },
  input: { minHeight: 40, padding: 0, fontSize: 17, textAlignVertical: 'top' },
  previews: { flexDirection: 'row', flexWrap: 'wrap' },
  addPhoto: { borderRadius: 11 },
  addVideo: { width: VIDEO_PREVIEW_WIDTH, height: VIDEO_PREVIEW_HEIGHT, borderRadius: 4 },
});
