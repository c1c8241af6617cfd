import { deleteFile, getFileInfo, moveFile, openWriter } from '../files';
import { type Answer, downloadWithoutApp, goesOnWithoutApp, openUrl } from '../transfer';

export type DownloadOptions = {
  headers?: Record<string, string>;
  /** Goes on where the file ends that an earlier download left under this name. */
  resume?: boolean;
  /** Told ten times at most, in percent, where the length is known. */
  onProgress?: (percent: number) => void;
};

/** With a status of 300 or more there is no file. */
export type Downloaded = { uri: string; status: number; headers: Record<string, string> };

export type Download = {
  /** Fails with "canceled" after a cancel, and with "too many HTTP redirects" for an address that leads in a circle. */
  result: Promise<Downloaded>;
  /** What has arrived of a download with `resume` stays. */
  cancel(): void;
};

const stepsOf = (total: number, onProgress: (percent: number) => void) => {
  let told = 0;
  return (written: number) => {
    const step = total > 0 ? Math.floor((written * 10) / total) : 0;
    if (step <= told) return;
    told = step;
    onProgress((written * 100) / total);
  };
};

async function save(answer: Answer, to: string, held: number, onProgress: (percent: number) => void) {
  const { 'content-length': length, 'content-encoding': packed } = answer.headers;
  const total = length && !packed ? held + Number(length) : NaN;
  const tell = stepsOf(total, onProgress);
  const file = await openWriter(to, held ? 'at end' : 'anew');
  let written = held;
  try {
    for (let bytes = await answer.read(); bytes; bytes = await answer.read()) {
      await file.write(bytes);
      written += bytes.length;
      tell(written);
    }
  } finally {
    await file.close();
  }
}

/** The server has nothing after what is held already: the file was complete. */
const isWhole = ({ status, headers }: Answer, held: number) =>
  status === 416 && headers['content-range'] === `bytes */${held}`;

async function run(url: string, to: string, options: DownloadOptions, signal: AbortSignal): Promise<Downloaded> {
  const { headers = {}, resume = false, onProgress = () => {} } = options;
  if (goesOnWithoutApp()) {
    await downloadWithoutApp(url, to, headers, signal);
    return { uri: to, status: 200, headers: {} };
  }

  const held = resume ? (await getFileInfo(to)).size : 0;
  // Packed on the way, the parts would not fit together.
  const part = { Range: `bytes=${held}-`, 'Accept-Encoding': 'identity' };
  const answer = await openUrl(url, resume ? { ...headers, ...part } : headers, signal);
  if (isWhole(answer, held)) return { uri: to, status: 200, headers: answer.headers };

  const downloaded = { uri: to, status: answer.status, headers: answer.headers };
  if (answer.status >= 300) {
    while (await answer.read());
    return downloaded;
  }
  if (resume) {
    // A server that can't send a part sends all.
    await save(answer, to, answer.status === 206 ? held : 0, onProgress);
    return downloaded;
  }

  // A broken download must not look like the file.
  const unfinished = `${to}.part`;
  try {
    await save(answer, unfinished, 0, onProgress);
    await moveFile(unfinished, to);
  } catch (error) {
    await deleteFile(unfinished);
    throw error;
  }
  return downloaded;
}

export function download(url: string, to: string, options: DownloadOptions = {}): Download {
  const stop = new AbortController();
  const result = run(url, to, options, stop.signal).catch((error: unknown) => {
    if (stop.signal.aborted) throw new Error('canceled');
    if (/redirect|follow-up/i.test(String(error))) throw new Error('too many HTTP redirects');
    throw error;
  });
  return { result, cancel: () => stop.abort() };
}
