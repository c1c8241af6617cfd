import { viewableUri } from '../files';
import type * as Phone from './index';
import { openTab } from '../standIns/tabs';

/** A browser shows pictures, films, PDFs and texts itself, and offers to save the rest. */
export const viewFile: typeof Phone.viewFile = async (uri) => openTab(await viewableUri(uri));
