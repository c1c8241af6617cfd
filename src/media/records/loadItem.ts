import type { DocumentRecord } from '@/api/records';
import { isSameId, type Id } from '@/lib/id';
import type { Thunk } from '@/store/effects';

export interface ItemRef {
  id: Id;
  type?: string;
}

type Item = ItemRef & Partial<Pick<DocumentRecord, 'title' | 'description' | 'group_id' | 'folder_id'>>;

/**
 * Asks the site for a photo, a video, an album, a document or a folder as it is now. Resolves to nothing if that fails, and to the
 * bare reference where the site's lists leave out what can still be edited.
 */
export const loadItem =
  ({ id, type }: ItemRef): Thunk<Promise<Item | undefined>> =>
  async (_dispatch, getState, io) => {
    const { getFolder, getAlbumMedia, fetchDocumentsFull, getPhotos, getVideos } = io.getApi(getState().config);
    try {
      if (type === 'folder') return await getFolder(id).promise;
      if (type === 'album') return (await getAlbumMedia({ album_id: id, media_per_page: 1 }).promise).data;
      const load = type === 'document' ? fetchDocumentsFull : type === 'video' ? getVideos : getPhotos;
      const { data }: { data: Item[] } = await load({ include: [id] }).promise;
      // Documents and folders count their ids apart.
      return data.find((one) => isSameId(one.id, id) && one.type !== 'folder') ?? { id };
    } catch {
      return undefined;
    }
  };
