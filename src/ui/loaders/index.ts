/** What fills a place while something loads. */
export { AppActivityIndicator, SpinnerRow } from './AppActivityIndicator';
export { ContentPlaceholder, Placeholder, PlaceholderContainer, SmallContentPlaceholder } from './ContentPlaceholder';
export { DelayedLoader } from './DelayedLoader';
export { DelayedRows } from './DelayedRows';
export { FadeLoading } from './FadeLoading';
export { LoadingPlaceholder, type LoadingPlaceholderProps, type PlaceholderType } from './LoadingPlaceholder';
export { PageDots } from './PageDots';
export { ShimmerGradient } from './ShimmerGradient';
