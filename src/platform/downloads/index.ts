import { getAppState, onAppStateChange } from '../appState';
import { deleteFile, getFileInfo, moveFile, openWriter } from '../files';
import { onOtherNetwork } from '../network/otherNetwork';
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

/** How long a connection may bring nothing while somebody uses the app. A server may need a while for its answer. */
const SILENCE = 60_000;
/** After the app was left, or the network changed. */
const SILENCE_AFTER_CHANGE = 5000;
/** In a row. */
const MOST_SILENCES = 3;

/**
 * Phones wait without end on a connection that has died, as between two networks. Android also freezes an app soon after
 * it was left, and iOS may put off what it was handed then: afterwards a connection is broken, or open and dead. So one
 * that falls silent while the app is in front is cut off.
 */
function watchConnection(cutOff: () => void) {
  let wasLeft = false;
  let wasSilent = false;
  let hasOtherNetwork = false;
  let silence: ReturnType<typeof setTimeout> | undefined;
  const listen = () => {
    clearTimeout(silence);
    const end = () => {
      wasSilent = true;
      cutOff();
    };
    silence = setTimeout(end, wasLeft || hasOtherNetwork ? SILENCE_AFTER_CHANGE : SILENCE);
  };
  if (getAppState() === 'active') listen();
  const stopWatching = onAppStateChange((state) => {
    wasLeft = true;
    clearTimeout(silence);
    silence = undefined;
    if (state === 'active') listen();
  });
  const stopFollowing = onOtherNetwork(() => {
    hasOtherNetwork = true;
    if (silence) listen();
  });
  return {
    /** Whether the app was left since the connection began. */
    wasLeft: () => wasLeft,
    wasSilent: () => wasSilent,
    /** Something has come. */
    onBytes: () => {
      if (silence) listen();
    },
    end: () => {
      clearTimeout(silence);
      stopWatching();
      stopFollowing();
    },
  };
}

type Options = DownloadOptions & { onBytes: () => void };

async function save(answer: Answer, to: string, held: number, { onProgress = () => {}, onBytes }: Options) {
  const { 'content-length': length, 'content-encoding': packed } = answer.headers;
  const total = length && !packed ? held + Number(length) : NaN;
  const tell = stepsOf(total, onProgress);
  const file = await openWriter(to, held ? 'at end' : 'anew');
  let written = held;
  try {
    for (let bytes = await answer.read(); bytes; bytes = await answer.read()) {
      onBytes();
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

async function run(url: string, to: string, options: Options, signal: AbortSignal): Promise<Downloaded> {
  const { headers = {}, resume = false } = options;
  if (goesOnWithoutApp()) {
    return { uri: to, ...(await downloadWithoutApp(url, to, headers, signal, options.onBytes)) };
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
    await save(answer, to, answer.status === 206 ? held : 0, options);
    return downloaded;
  }

  // A broken download must not look like the file.
  const unfinished = `${to}.part`;
  try {
    await save(answer, unfinished, 0, options);
    await moveFile(unfinished, to);
  } catch (error) {
    await deleteFile(unfinished);
    throw error;
  }
  return downloaded;
}

export function download(url: string, to: string, options: DownloadOptions = {}): Download {
  let isCanceled = false;
  let silences = 0;
  let connection: AbortController;
  const connect = (): Promise<Downloaded> => {
    const { signal } = (connection = new AbortController());
    const { wasLeft, wasSilent, onBytes, end } = watchConnection(() => connection.abort());
    const hear = () => {
      silences = 0;
      onBytes();
    };
    return run(url, to, { ...options, onBytes: hear }, signal)
      .finally(end)
      .catch((error: unknown) => {
        if (isCanceled) throw new Error('canceled');
        if (wasLeft() || (wasSilent() && ++silences < MOST_SILENCES)) return connect();
        if (/redirect|follow-up/i.test(String(error))) throw new Error('too many HTTP redirects');
        throw error;
      });
  };
  const result = connect();
  const cancel = () => {
    isCanceled = true;
    connection.abort();
  };
  return { result, cancel };
}
