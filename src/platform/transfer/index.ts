import { fetch } from 'expo/fetch';
import { File, Paths, type DownloadTask } from 'expo-file-system';
import { getAppState } from '../appState';
import { moveFile } from '../files';
import { isIos } from '../os';
import { followBeforehand, followRedirects } from './redirects';

export type Answer = {
  status: number;
  headers: Record<string, string>;
  /** Nothing at the end. */
  read(): Promise<Uint8Array | undefined>;
};

/** Without the cookies of the app's web pages, by which the site may take the member for somebody else. */
const sendWith = (signal: AbortSignal) => (to: string, headers: Record<string, string>) =>
  fetch(to, { headers, signal, redirect: 'manual', credentials: 'omit' });

const headersOf = (response: Awaited<ReturnType<typeof fetch>>) => Object.fromEntries(response.headers.entries());

export async function openUrl(url: string, headers: Record<string, string>, signal: AbortSignal): Promise<Answer> {
  const response = await followRedirects(url, headers, sendWith(signal));
  const body = response.body?.getReader();
  return {
    status: response.status,
    headers: headersOf(response),
    read: async () => (await body?.read())?.value,
  };
}

/** iOS stops an app that nobody looks at, but goes on with a download that it was handed whole. */
export const goesOnWithoutApp = () => isIos && getAppState() === 'background';

/** Those that have come since iOS woke the app for them. */
const unacknowledged: DownloadTask[] = [];

export async function downloadWithoutApp(
  url: string,
  to: string,
  headers: Record<string, string>,
  signal: AbortSignal,
  onProgress: () => void,
): Promise<Pick<Answer, 'status' | 'headers'>> {
  // The system would take the member's token along to another host.
  const end = await followBeforehand(url, headers, sendWith(signal));
  await end.reply.body?.cancel();
  const { status } = end.reply;
  // An empty file has no first byte.
  if (status >= 300 && status !== 416) return { status, headers: headersOf(end.reply) };

  // Two may begin within the same millisecond.
  const file = new File(Paths.cache, `${Date.now()}-${Math.random()}.download`);
  const task = File.createDownloadTask(end.uri, file, {
    headers: end.headers,
    signal,
    onProgress,
    sessionType: 'background',
    deferBackgroundSessionCompletion: true,
  });
  await task.downloadAsync();
  unacknowledged.push(task);
  await moveFile(file.uri, to);
  return { status: 200, headers: headersOf(end.reply) };
}

/**
 * To be called when no further download follows. Otherwise an app that was woken for one stays awake for up to 25
 * seconds, in which it can store the file and begin the next.
 */
export function letAppSleep(): void {
  for (const task of unacknowledged.splice(0)) task.acknowledgeBackgroundCompletionAsync().catch(() => {});
}
