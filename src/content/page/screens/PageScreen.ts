export { EnhancedPageScreen as default } from '../EnhancedPageScreen';
