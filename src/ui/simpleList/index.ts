/** What lists share that have no frame of their own. */

export { SectionTitleHeader } from './SectionTitleHeader';
export { SimpleListScreen, type SimpleListScreenProps } from './SimpleListScreen';
