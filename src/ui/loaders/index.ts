/** What fills a place while something loads. */
export { AppActivityIndicator, SpinnerRow } from './AppActivityIndicator';
export { ContentPlaceholder, SmallContentPlaceholder } from './ContentPlaceholder';
export { DelayedLoader } from './DelayedLoader';
export { DelayedRows } from './DelayedRows';
export { LoadingPlaceholder, type LoadingPlaceholderProps } from './LoadingPlaceholder';
export { Outlines } from './Outlines';
export { PageDots } from './PageDots';
