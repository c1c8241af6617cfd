import { fetch } from 'expo/fetch';
import { File, Paths } from 'expo-file-system';
import { getAppState } from '../appState';
import { moveFile } from '../files';
import { isIos } from '../os';
import { followRedirects } from './redirects';

export type Answer = {
  status: number;
  headers: Record<string, string>;
  /** Nothing at the end. */
  read(): Promise<Uint8Array | undefined>;
};

export async function openUrl(url: string, headers: Record<string, string>, signal: AbortSignal): Promise<Answer> {
  const response = await followRedirects(url, headers, (to, sent) =>
    fetch(to, { headers: sent, signal, redirect: 'manual' }),
  );
  const body = response.body?.getReader();
  return {
    status: response.status,
    headers: Object.fromEntries(response.headers.entries()),
    read: async () => (await body?.read())?.value,
  };
}

/** iOS stops an app that nobody looks at, but goes on with a download that it was handed whole. */
export const goesOnWithoutApp = () => isIos && getAppState() === 'background';

export async function downloadWithoutApp(
  url: string,
  to: string,
  headers: Record<string, string>,
  signal: AbortSignal,
): Promise<void> {
  // Two may begin within the same millisecond.
  const file = new File(Paths.cache, `${Date.now()}-${Math.random()}.download`);
  await File.createDownloadTask(url, file, { headers, signal, sessionType: 'background' }).downloadAsync();
  await moveFile(file.uri, to);
}
