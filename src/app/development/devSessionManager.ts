import { alert } from '@/platform/alert';
import { select } from '@/platform/os';
import { keepAwake, letSleep } from '@/platform/screen';
import { isTestApp } from '@/store/config';
import { AppStorage } from '@/store/persistence/storage';
import { getBundleManager } from './bundleManager';
import {
  getWebSocketManager,
  WebSocketCodes,
  WebSocketEvents,
  type SocketMessage,
  type WebSocketManager,
} from './webSocketManager';

const SESSION_KEY = 'tessarine-dev-session';
const AWAKE = 'development session';

export const BundlerStatus = Object.freeze({
  STARTING: 'starting',
  READY: 'ready',
  ERROR: 'error',
  GENERATING: 'generating',
  DOWNLOADING: 'downloading',
});

/** Where the bundler listens, and the session that it shows as a QR code. */
export interface DevSession {
  sessionId: string;
  host: string;
  port: string | number;
}

export interface SessionInfo extends DevSession {
  appConnected: boolean;
  authenticated: boolean;
  bundlerStatus?: string;
  /** In percent: of the bundle that the bundler builds, and of its way to the phone. */
  bundleProgress: number | string;
  downloadProgress: number;
  bundleSwitchInProgress?: boolean;
  /** Resumed at the start of the app. */
  restored?: boolean;
  /** Why the last switch of bundles failed. */
  error?: unknown;
}

type Listener = (info: SessionInfo) => void;

const noSession: SessionInfo = {
  appConnected: false,
  authenticated: false,
  bundleProgress: 0,
  downloadProgress: 0,
  sessionId: '',
  host: '',
  port: '',
};

const ignore = () => undefined;

const saveDevSession = (session: DevSession) => AppStorage.setItem(SESSION_KEY, JSON.stringify(session)).catch(ignore);

const getDevSession = async (): Promise<DevSession | undefined> => {
  try {
    const text = await AppStorage.getItem(SESSION_KEY);
    return text ? JSON.parse(text) : undefined;
  } catch {
    return undefined;
  }
};

const clearDevSession = () => AppStorage.removeItem(SESSION_KEY).catch(ignore);

/**
 * Joins a test app with a developer's bundler, which sends it the bundle to run. Only builds of the type "dev" take
 * part: no other app ever runs code that it did not bring along.
 */
export class DevSessionManager {
  sessionInfo = noSession;
  private listeners = new Set<Listener>();
  private bundles = getBundleManager();
  private socket: WebSocketManager;

  constructor(socket = getWebSocketManager()) {
    this.socket = socket;
    socket.subscribe((message) => this.handleWebSocketMessage(message));
    this.restoreDevSession().catch(ignore);
  }

  async restoreDevSession() {
    if (!isTestApp()) return;
    const session = await getDevSession();
    // Another one may have been started while the storage was read.
    if (session && !this.sessionInfo.sessionId) this.start({ ...session, restored: true });
  }

  subscribeSessionInfo(listener: Listener) {
    if (typeof listener !== 'function') throw new Error('listener must be a function');
    this.listeners.add(listener);
    listener(this.sessionInfo);
    return () => this.unsubscribeSessionInfo(listener);
  }

  unsubscribeSessionInfo(listener: Listener) {
    this.listeners.delete(listener);
  }

  updateSessionInfoListeners() {
    this.listeners.forEach((listener) => listener(this.sessionInfo));
  }

  start({ sessionId, host, port, restored }: Partial<DevSession> & { restored?: boolean }) {
    if (!sessionId || !host || !port || !isTestApp()) throw new Error('Failed to start');
    // First, since it fails at once on what is no address.
    this.socket.connect(sessionId, host, port);
    this.change({ sessionId, host, port, restored });
    void saveDevSession({ sessionId, host, port });
    keepAwake(AWAKE);
  }

  reload() {
    this.socket.sendMessage({ code: WebSocketCodes.RELOAD });
  }

  /** Starts the app anew, on the bundle that it came with. */
  async end() {
    // Closing the connection ends the session too: once is enough.
    if (!this.sessionInfo.sessionId) return;
    this.change(noSession);
    letSleep(AWAKE);
    this.socket.disconnect();
    await clearDevSession();
    await this.bundles.resetOriginal();
  }

  handleWebSocketMessage({ code, msg }: SocketMessage) {
    const { restored, bundleSwitchInProgress } = this.sessionInfo;
    switch (code) {
      case WebSocketCodes.APP_CONNECTED:
        this.change({ appConnected: msg === '1' });
        if (!restored) this.reload();
        break;
      case WebSocketCodes.BUNDLER_STATUS:
        this.change({
          bundlerStatus: msg as string,
          bundleSwitchInProgress:
            msg === BundlerStatus.GENERATING || (bundleSwitchInProgress && msg !== BundlerStatus.ERROR),
        });
        break;
      case WebSocketCodes.BUNDLER_PROGRESS:
        this.change({ bundleProgress: msg as number });
        break;
      case WebSocketCodes.BUNDLE_URL:
        if (typeof msg === 'object') void this.loadBundle(msg);
        break;
      case WebSocketCodes.AUTHENTICATED:
        this.change({ authenticated: true });
        break;
      case WebSocketCodes.INCORRECT_AUTH:
      case WebSocketEvents.CLOSE:
        void this.end();
    }
  }

  /** The addresses that are meant for this phone. */
  selectBundleAndAssets(payload: Partial<Record<string, string>>) {
    return select({
      android: { bundle: payload.android_live, assets: payload.android_assets },
      ios: { bundle: payload.ios_live, assets: payload.ios_assets },
    });
  }

  async loadBundle(payload: unknown) {
    try {
      if (typeof payload !== 'object' || payload === null) throw new Error('Invalid data');
      const { bundle, assets } = this.selectBundleAndAssets(payload as Record<string, string>);
      if (!bundle || !assets) throw new Error('Missing bundle or assets');
      await this.bundles.loadBundle(bundle, assets, (percent) => this.handleDownloadBundleProgress(percent));
    } catch (error) {
      alert('Bundle Error', `Download failed. Please try again. (${String(error)})`);
      this.change({ bundleSwitchInProgress: false, error });
    }
  }

  handleDownloadBundleProgress(percent: number) {
    this.change({ bundlerStatus: BundlerStatus.DOWNLOADING, downloadProgress: percent });
  }

  private change(fields: Partial<SessionInfo>) {
    this.sessionInfo = { ...this.sessionInfo, ...fields };
    this.updateSessionInfoListeners();
  }
}

let manager: DevSessionManager | undefined;
export const getDevSessionManager = (): DevSessionManager => (manager ??= new DevSessionManager());
