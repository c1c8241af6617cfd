import type { ReactNode } from 'react';
import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import type { AnimatedProps } from 'react-native-reanimated';
import type { Id } from '@/lib/id';
import type { Navigation } from '@/navigation';
import type { PickedDocument } from '@/platform/documents';
import type { InputRef } from '../editor/inputRef';
import type { MentionSettings } from '../mentions/useMentions';

/** A photo or a video that the site has. */
export interface UploadedMedia {
  upload_id: number;
  /** The address of the full picture. */
  upload?: string;
  upload_thumb?: string;
}

export interface UploadedFile {
  id: number;
  name?: string;
  fileName?: string;
  uri?: string;
}

/** Without a GIF both are null. */
export interface SelectedGif {
  gif: { url?: string; mp4?: string } | null;
  /** The still picture. */
  image: { url?: string } | null;
}

export type GifParam = { url: string; mp4: string } | null;

/** Empty without a preview. */
export interface PreviewParams {
  link_url?: string;
  link_embed?: 0 | 1;
  link_image?: string | false;
  link_title?: string;
  link_description?: string;
}

export interface ComposerSubmission {
  text: string;
  tqMedia: UploadedMedia[];
  tqVideos: UploadedMedia[];
  tqFiles: UploadedFile[];
  gifParam: GifParam;
  previewParams: PreviewParams;
}

/** Which kinds of attachment are offered. */
export interface EnabledKinds {
  photosEnabled?: boolean;
  videosEnabled?: boolean;
  gifsEnabled?: boolean;
  docsEnabled?: boolean;
}

/** Kinds exclude each other: one is active while it is attached, and the others are inactive then. */
export type KindFlags = Record<
  'photosInactive' | 'videosInactive' | 'gifsInactive' | 'docsInactive' | 'mediaActive' | 'videoActive' | 'fileActive',
  boolean
>;

export type Pickers = Record<
  'takePicture' | 'pickImage' | 'takeVideo' | 'pickVideo' | 'pickFile',
  (doneCallback?: () => void) => void
>;

export type AttachmentRenderers = Record<
  'defaultGifRenderer' | `default${'Local' | 'Uploaded'}${'Media' | 'Video' | 'Files'}Renderer`,
  () => ReactNode
>;

/** A local file's path, or the record of an uploaded one. */
export type Removal = (
  item: string | (UploadedMedia & { thumb?: string; url?: string }),
  kind: 'uri' | 'file' | 'media',
) => void;

/** Local files by their addresses. That of a film is empty until the phone has converted it. */
export type Preparing = Record<'photos' | 'videos', string[]> & {
  /** A picker is open, or the phone still converts what was chosen there. */
  isPicking?: boolean;
};

/** What both the page and the bar get. */
export interface AttachmentsApi extends Pickers, AttachmentRenderers, KindFlags {
  tqMedia: UploadedMedia[];
  tqVideos: UploadedMedia[];
  tqFiles: UploadedFile[];
  /** What is still uploading. */
  tqMediaLocal: string[];
  tqVideosLocal: string[];
  tqFilesLocal: PickedDocument[];
  /** What was picked a moment ago and the phone is still making ready. It counts as uploading. */
  preparing: Preparing;
  /** Whoever sends without `handleSubmit` waits while this holds, or a file or the link's preview would be left behind. */
  isUploading: boolean;
  gifParam: GifParam;
  /** The link whose preview goes along, also if it was typed a moment ago. */
  getPreviewUrl: () => string | undefined;
  /** Of the strip of attachments. */
  mediaViewHeight: number;
  /** Closes the GIF sheet. */
  onUploadImagePress: () => void;
}

export interface ComposerPageApi extends AttachmentsApi {
  handleSubmit: () => void;
  onInputFocus: () => void;
  dismissWidgetModals: () => void;
  selectedGif: SelectedGif;
  showGifSelector: boolean;
  handleGifRemove: () => void;
  handleImageRemove: Removal;
  handleFileRemove: (file: UploadedFile) => void;
  defaultPreviewRenderer: () => ReactNode;
  /** The height of the bar, which lies over the bottom of the page. */
  bottomOffset: number;
}

export interface KeyboardOptionsApi extends AttachmentsApi, EnabledKinds {
  /** Opens the GIF sheet, unless it is given `false`. */
  toggleGifSelector: (isOpen?: unknown) => void;
  commentDisabled?: boolean;
  textInputRef?: InputRef;
}

/** The hook objects whose slots replace parts of the bar. */
export type ComposerHookApi = 'addActivityScreenApi' | 'newReplyScreenHooksApi';

/** The attachments with which a composer opens. It takes others over when they are given later. */
export interface InitialAttachments {
  /** What an edited post has already. */
  initialMediaState?: UploadedMedia[];
  initialVideosState?: UploadedMedia[];
  initialFilesState?: UploadedFile[];
  initialGifValue?: SelectedGif;
  /** The HTML of an edited post's preview, and its link where that HTML has none. */
  previewData?: string | null;
  linkEmbedUrl?: string;
  /** What a draft has lost: photos, videos and documents that had not finished uploading. The member is told. */
  unfinished?: Unfinished;
}

/** An edited record as the site has it. What the member leaves untouched goes out like this. */
export interface Recorded extends Pick<InitialAttachments, 'previewData' | 'linkEmbedUrl'> {
  text: string;
  /** The text as the editor opens with it. */
  shownText: string;
}

/** How many, and the names of documents. */
export interface Unfinished {
  photos: number;
  videos: number;
  documents: string[];
}

export interface ComposerProps extends EnabledKinds, InitialAttachments, MentionSettings {
  renderPage: (api: ComposerPageApi) => ReactNode;
  onSubmit?: (submission: ComposerSubmission) => void;
  recorded?: Recorded;
  /** The composer empties itself whenever this changes to something true. */
  createSuccess?: boolean | string | null;
  /** Then only the attachments go: the member has written on meanwhile. */
  keepsText?: boolean;
  /** What is attached after this was last set stays when the composer empties itself. */
  isSending?: boolean | string;
  navigation?: Navigation;

  /** Sent with every upload. */
  componentType?: string;
  group_id?: Id;
  /** The conversation whose composer it is; null while it has none. */
  thread_id?: Id | null;

  isEditComment?: boolean;
  isUpdated?: boolean;
  setIsUpdated?: (isUpdated: true) => void;

  previewEnabled?: boolean;
  previewComponent?: 'activity' | 'forums';
  /** For frames in a preview. */
  referer?: string;

  /** Replaces the built-in toolbar. Custom code relies on this spelling. */
  renderKeybordOptions?: (api: KeyboardOptionsApi) => ReactNode;
  renderToolBarHeader?: () => ReactNode;
  renderToolBarFooter?: () => ReactNode;
  /** Leaves the built-in toolbar out. */
  disableMedia?: boolean;
  commentDisabled?: boolean;
  hookApi?: ComposerHookApi;

  /** The bar moves with the keyboard, unless this is false. */
  animateBottom?: boolean;
  /** No tab bar stands below this composer, whatever the site's setting. */
  skipAdjustHeightForTabBar?: boolean;
  /** Leaves Android's soft input mode as it is when the composer closes. */
  skipSoftInputModeRest?: boolean;

  mentionsEnabled?: boolean;
  fullPageMentions?: boolean;

  gifSelectorHeight?: number;
  gifModalProps?: { onOpen?: () => void; onClose?: () => void; height?: number };

  containerStyle?: StyleProp<ViewStyle>;
  /** May be an animated style. */
  keyboardOptionsBarStyle?: AnimatedProps<ViewProps>['style'];
  bottomSafeAreaStyle?: StyleProp<ViewStyle>;
  mentionContainerStyle?: StyleProp<ViewStyle>;
}
