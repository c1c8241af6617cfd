import { remember } from './remember';

export interface VideoInfo {
  url: string;
  id?: string;
  /** Absent for a plain video file. */
  provider?: string;
}

const providers = [
  {
    provider: 'youtube',
    id: /(?:youtu\.be\/|youtube(?:-nocookie)?\.com\/(?:watch\?(?:[^\s?]*[&;])?v=|(?:embed|v|shorts|live)\/))([\w-]{11})/i,
  },
  { provider: 'vimeo', id: /vimeo\.com\/(?:[a-z][\w-]*\/)*(\d+)/i },
  { provider: 'wistia', id: /(?:wistia\.(?:com|net)|wi\.st)\/(?:medias|embed(?:\/iframe|\/medias)?)\/(\w+)/i },
];

/** Who plays a video, from its link or its embed code. */
export const getVideoInfo = remember((text: string): VideoInfo => {
  const url = /<iframe[^<>]*?\ssrc="([^"|\s]+)/i.exec(text)?.[1] ?? text;
  for (const { provider, id: pattern } of providers) {
    const id = pattern.exec(url)?.[1];
    if (id) return { url, id, provider };
  }
  return { url: text };
});
