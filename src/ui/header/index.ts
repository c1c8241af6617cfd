/** What stands at the top of a scrolling screen. */
export { AnimatedScreenHeader, type AnimatedScreenHeaderProps, type HeaderProps } from './AnimatedScreenHeader';
export { AnimatedSearchBar, SEARCH_HEIGHT, type AnimatedSearchBarProps } from './AnimatedSearchBar';
export { LargeTitleHeader, type LargeTitleHeaderProps } from './LargeTitleHeader';
export { ListHeader, type ListHeaderProps } from './ListHeader';
export { between, eased, type AnimatedNumber } from './motion';
export { ScrollHeaderBackground } from './ScrollHeaderBackground';
export { SearchClearButton } from './SearchClearButton';
