/*
 * Both ways of saving make the file viewable and hand it to openTab with the last part of its
 * address.
 */
import { viewableUri } from '../files';
import type * as Phone from './index';
import { openTab } from '../standIns/tabs';

export const saveToGallery: typeof Phone.saveToGallery = async (uri) =>
  openTab(await viewableUri(uri), uri.split('/').at(-1));

export const saveToDownloads: typeof Phone.saveToDownloads = saveToGallery;
