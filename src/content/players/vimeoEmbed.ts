import axios from 'axios';

const OEMBED = 'https://vimeo.com/api/oembed.json';

export interface VimeoEmbedData {
  video_id?: number;
  width?: number;
  height?: number;
  thumbnail_url?: string;
}

/** What Vimeo tells everyone about a video; null when it refuses. Rejects without a network. */
export async function getVimeoEmbedData(link: string): Promise<VimeoEmbedData | null> {
  const { status, data } = await axios.get<VimeoEmbedData | ''>(`${OEMBED}?url=${link}`, { validateStatus: null });
  return (status < 300 && data) || null;
}
