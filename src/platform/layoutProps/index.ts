import type { ViewProps } from 'react-native';
import { isRtl } from '../layoutDirection';

/** For the outermost view of each tree: the browser lays out by it what stands at starts and ends. */
export const layoutProps = { dir: isRtl() ? 'rtl' : 'ltr' } as ViewProps;
