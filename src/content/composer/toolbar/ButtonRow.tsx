/*
 * Draws the buttons that add attachments and turns their presses into opened pickers. `ButtonRow`
 * makes the press handlers and hands them, with all its props, to `HookComponent`, which gets
 * `Buttons` as the default and possibly a component of custom code. Presses for photos, videos and
 * documents go through `opening`, which waits before it opens anything and shares one timer among
 * them. The formats and GIF buttons act at once.
 */
import { useEffect, useRef, type ReactNode } from 'react';
import { getExternalCodeSetup } from '@/hooks';
import { HookComponent } from '@/hooks/HookComponent';
import { useTranslation } from '@/i18n';
import type { Navigation } from '@/navigation';
import { chooseSource } from '../attachments/pickers';
import type { ComposerHookApi, EnabledKinds, KeyboardOptionsApi, KindFlags, Pickers } from '../types';
import { DocButton, GifButton, PhotoButton, RichTextButton, VideoButton, type ButtonLook } from './buttons';

export interface ButtonRowProps
  extends
    ButtonLook,
    EnabledKinds,
    Partial<Pickers & KindFlags & Pick<KeyboardOptionsApi, 'toggleGifSelector' | 'onUploadImagePress'>> {
  /** Called at once, while the picker follows a moment later. */
  mediaUploadAfterPressCallback?: () => void;
  videoUploadAfterPressCallback?: () => void;
  fileUploadAfterPressCallback?: () => void;
  richTextEnabled?: boolean;
  /** Whether the row of formats may open. */
  isRichTextToolbarEnabled?: boolean;
  hideToggleButton?: boolean;
  renderMoreOptions?: () => ReactNode;
  /**
   * Names the entry of the external setup whose `KeyboardOptionsButtons` may replace the default
   * ones. Without it no custom component is looked up.
   */
  hookApi?: ComposerHookApi;
  navigation?: Navigation;
}

/**
 * Custom buttons are given handlers under these names too, so renaming one breaks code that relies
 * on it. They take no arguments, unlike the `toggleGifSelector` of `ButtonRowProps`, which is told
 * whether to open.
 */
type Presses = Record<`${'richText' | 'photo' | 'video' | 'doc'}ButtonOnPress` | 'toggleGifSelector', () => void>;

/** Lets the keyboard and the GIF sheet close before a picker opens. */
const PICKER_DELAY = 500;

function Buttons(props: ButtonRowProps & Presses) {
  const { iconSize, iconSpacing, iconColor, richTextEnabled, isRichTextToolbarEnabled } = props;
  // Needs both flags: a rich text editor alone doesn't bring the button.
  const hasFormats = richTextEnabled && isRichTextToolbarEnabled;
  const look = { iconSize, iconSpacing, iconColor, withoutFeedback: hasFormats };
  return (
    <>
      {hasFormats && !props.hideToggleButton && <RichTextButton {...look} onPress={props.richTextButtonOnPress} />}
      {props.photosEnabled && (
        <PhotoButton
          {...look}
          inactive={props.photosInactive}
          active={props.mediaActive}
          onPress={props.photoButtonOnPress}
        />
      )}
      {props.videosEnabled && (
        <VideoButton
          {...look}
          inactive={props.videosInactive}
          active={props.videoActive}
          onPress={props.videoButtonOnPress}
        />
      )}
      {props.docsEnabled && (
        <DocButton {...look} inactive={props.docsInactive} active={props.fileActive} onPress={props.docButtonOnPress} />
      )}
      {props.gifsEnabled && <GifButton {...look} inactive={props.gifsInactive} onPress={props.toggleGifSelector} />}
      {props.renderMoreOptions?.()}
    </>
  );
}

/** The buttons that add attachments, or those of custom code. Its parent lays them out. */
export function ButtonRow({ onToggleFormats, ...props }: ButtonRowProps & { onToggleFormats: () => void }) {
  const { t } = useTranslation();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  // Leaving the screen within the delay cancels the picker, which would otherwise open over the
  // next screen.
  useEffect(() => () => clearTimeout(timer.current), []);

  // The callback of the button runs at once, then `onUploadImagePress` and the picker follow after
  // 500 ms. `onUploadImagePress` is called for videos and documents as well. A second press
  // restarts the wait and the last one wins: photo and then video within the delay opens the video
  // choice only, though both callbacks have run. A kind that is inactive or already active does
  // nothing at all.
  const opening = (isOff: boolean | undefined, afterPress: (() => void) | undefined, open: () => unknown) => () => {
    if (isOff) return;
    afterPress?.();
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      props.onUploadImagePress?.();
      open();
    }, PICKER_DELAY);
  };

  // The order of the props matters: the flags and handlers come after the spread, so they replace
  // the raw values of the same names. The button components are passed along for custom code to
  // draw with.
  return (
    <HookComponent
      Default={Buttons}
      Custom={props.hookApi && getExternalCodeSetup()[props.hookApi].KeyboardOptionsButtons}
      {...props}
      {...{ RichTextButton, PhotoButton, VideoButton, DocButton, GifButton }}
      // Settings of the site are numbers and texts too, which must not be drawn.
      photosEnabled={Boolean(props.photosEnabled)}
      videosEnabled={Boolean(props.videosEnabled)}
      docsEnabled={Boolean(props.docsEnabled)}
      gifsEnabled={Boolean(props.gifsEnabled)}
      richTextButtonOnPress={onToggleFormats}
      photoButtonOnPress={opening(props.photosInactive || props.mediaActive, props.mediaUploadAfterPressCallback, () =>
        chooseSource(t, { camera: props.takePicture, gallery: props.pickImage }),
      )}
      videoButtonOnPress={opening(props.videosInactive || props.videoActive, props.videoUploadAfterPressCallback, () =>
        chooseSource(t, { camera: props.takeVideo, gallery: props.pickVideo }),
      )}
      docButtonOnPress={opening(props.docsInactive || props.fileActive, props.fileUploadAfterPressCallback, () =>
        props.pickFile?.(),
      )}
      toggleGifSelector={() => !props.gifsInactive && props.toggleGifSelector?.(true)}
    />
  );
}
