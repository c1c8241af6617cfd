/** The head of a page that has a picture of its own. */
export { AnimatedCoverImage } from './AnimatedCoverImage';
export { CoverImageHeader, MIN_HEADER_HEIGHT, type CoverImageHeaderProps } from './CoverImageHeader';
export { CoverImageStatusBarController } from './CoverImageStatusBarController';
export { CoverScreen } from './CoverScreen';
