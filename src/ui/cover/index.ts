/** The head of a page that has a picture of its own. */
export { CoverImageHeader } from './CoverImageHeader';
export { CoverImageStatusBarController } from './CoverImageStatusBarController';
export { CoverScreen } from './CoverScreen';
