import { ImageCollectionModalProvider } from './context';

export const providers = [ImageCollectionModalProvider];
