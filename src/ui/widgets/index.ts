/** Small parts that many screens share. */
export { addBackHandling } from './addBackHandling';
export { BackgroundImageView } from './BackgroundImageView';
export { FadingScrollView, type FadingScrollViewHandle } from './FadingScrollView';
export { GradientView } from './GradientView';
export { IntercomButton } from './IntercomButton';
export { PrimaryButton } from './PrimaryButton';
export { ProgressBar } from './ProgressBar';
export { NativeModalTextInput, PromptModal } from './PromptModal';
export { SegmentedControl } from './SegmentedControl';
export { SimplePager } from './SimplePager';
export { SortableList } from './SortableList';
export { withAnimatedhandler, type AnimatedScroll } from './withAnimatedhandler';
export { withLoadingController } from './withLoadingController';
