import axios from 'axios';
import { globalStore } from '@/store/lifecycle/globalStore';

/** Unless the site's settings name another address. */
const OEMBED = 'https://vimeo.com/api/oembed.json';

export interface VimeoEmbedData {
  video_id?: number;
  width?: number;
  height?: number;
  thumbnail_url?: string;
}

/** What Vimeo tells everyone about a video; null when it refuses. Rejects without a network. */
export async function getVimeoEmbedData(link: string): Promise<VimeoEmbedData | null> {
  const own = globalStore?.getState().config.vimeo?.oembed_url;
  const address = typeof own === 'string' && own ? own : OEMBED;
  const { status, data } = await axios.get<VimeoEmbedData | ''>(`${address}?url=${link}`, { validateStatus: null });
  return (status < 300 && data) || null;
}
