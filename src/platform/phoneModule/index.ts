import { requireOptionalNativeModule, type NativeModule } from 'expo';

type Events = { onShake(): void };

/** Our own native code in modules/phone: what no library does. */
declare class PhoneModule extends NativeModule<Events> {
  clearCookies(): Promise<void>;

  registerBundle(name: string, fileUri: string): void;
  setActiveBundle(name: string): void;
  getActiveBundle(): string;

  /** What the native code said when it crashed in an earlier run. It is told once. */
  takeNativeCrash(): string | null;
  /** iOS only. Whether the person lets the app be known to other companies' services. */
  requestTracking(): Promise<boolean>;
  isFontAvailable(fontName: string): boolean;
  /** iOS only. */
  getAllAvailableFonts(): string[];
  /** Android only. */
  setSoftInputMode(mode: number): Promise<void>;
  /** Android only. Whether the list of recent apps shows the last screen; before version 13 it always does. */
  setRecentsScreenshotEnabled?(isEnabled: boolean): Promise<void>;
  /** Android only. */
  getWebViewUserAgent?(): Promise<string>;
  /** Android only. */
  removeBadge(): void;
  /** Android only. Whether the phone's network is on hold, as a mobile one is without a signal. */
  isNetworkSuspended?(): boolean;

  /** Notes where the screen reader is, under a window's number. */
  rememberReader?(window: number): Promise<void>;
  /** To the first thing that it can read in a view. */
  leadReaderInto?(viewTag: number): Promise<void>;
  /** To the heading at the top of the screen, or to the first thing on a screen without one. */
  leadReaderToTitle?(): Promise<void>;
  leadReaderBack?(window: number): Promise<void>;

  /** Android only. A notification tells of the copy and opens it. */
  saveToDownloads?(fileUri: string): Promise<void>;
}

export const phoneModule = requireOptionalNativeModule<PhoneModule>('Phone');
