import { copyText } from '../clipboard';
import { viewableUri } from '../files';
import type * as Phone from './index';
import { choose } from '../standIns/ask';
import { openTab } from '../standIns/tabs';

export type * from './index';

const isWeb = (url: string) => /^https?:/i.test(url);

export const share: typeof Phone.share = async ({ title, message, url = '' }) => {
  const text = [message, isWeb(url) && url].filter(Boolean).join('\n');
  const name = isWeb(url) ? undefined : decodeURIComponent(url.split('/').at(-1)!);
  const copy = async () => {
    await copyText(text);
    return true;
  };
  const save = async () => {
    openTab(await viewableUri(url), name);
    return true;
  };
  const chosen = await choose<() => Promise<boolean>>(
    { look: 'sheet', title: title ?? 'Share', message: text || name },
    [
      text ? { text: 'Copy', value: copy } : { text: 'Save to Files', value: save },
      { text: 'Close', value: async () => false, style: 'cancel' },
    ],
  );
  return chosen();
};
