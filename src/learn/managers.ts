/** What the root component starts with the app and ends with it. Downloads and queued requests move in here. */
interface Manager {
  init: () => Promise<void>;
  destroy: () => void;
}

const idle: Manager = { init: async () => undefined, destroy: () => undefined };

export const getDownloadManager = () => idle;
export const getQueuedRequestManager = () => idle;
