/** What stands at the top of a scrolling screen. */
export { AnimatedScreenHeader, type AnimatedScreenHeaderProps, type HeaderProps } from './AnimatedScreenHeader';
export { AnimatedSearchBar, SEARCH_HEIGHT } from './AnimatedSearchBar';
export { LargeTitleHeader } from './LargeTitleHeader';
export { ListHeader } from './ListHeader';
export { between, eased, type AnimatedNumber } from './motion';
