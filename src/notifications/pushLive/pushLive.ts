// The site can announce a newer, signed copy of the app's static configuration in the headers of any reply.
import { defer, firstValueFrom } from 'rxjs';
import { retryWhen } from 'rxjs/operators';
import { http } from '@/api';
import { coreVersion } from '@/hooks';
import { buildConfig, defaultAppConfig } from '@/store/config';
import { retryWithDelay } from '@/store/effects';
import { AppStorage, saveStoredJsonItem } from '@/store/persistence/storage';

const STORAGE_KEY = '@@PLEXARN_PUSH_LIVE';

interface PushLiveRecord {
  /** The configuration, as JSON text. */
  data: string;
  version: string;
}

/** "12/2.2.91" is the twelfth configuration, made for the core version 2.2.91. */
export const parsePushLiveVersion = (text: string) => {
  const [dataVersion = '', core] = text.split('/');
  if (core === undefined) return undefined;
  const [major, minor, build] = core.split('.');
  return { dataVersion, major, minor, build };
};

export const isPushLiveCompatible = (text: string) => {
  const [major, minor] = coreVersion.split('.');
  const announced = parsePushLiveVersion(text);
  return announced !== undefined && announced.major === major && announced.minor === minor;
};

const numberOf = (version: unknown) => Number.parseInt(parsePushLiveVersion(String(version))?.dataVersion ?? '', 10);

export const validateSigning = async (data: string, signature: string, publicKey: string) => {
  try {
    const { verifyRsaSha256 } = await import('@/platform/rsa');
    return verifyRsaSha256(data, signature, publicKey);
  } catch {
    return false;
  }
};

const downloadPushLive = async (url: string, publicKey: string) => {
  const attempt = async (): Promise<{ data: string; sign: string }> =>
    JSON.parse((await http.get<string>(url, { headers: { Authorization: '' }, responseType: 'text' })).data);
  const { data, sign } = await firstValueFrom(
    defer(attempt).pipe(retryWhen((errors) => retryWithDelay(errors, 4, 3000))),
  );
  return { data, valid: await validateSigning(data, sign, publicKey) };
};

const readStored = async (): Promise<PushLiveRecord | null> =>
  JSON.parse((await AppStorage.getItem(STORAGE_KEY)) ?? 'null');

const check = async (version: string, url: string) => {
  if (!isPushLiveCompatible(version)) return 'unsupported version';
  const stored = await readStored().catch(() => null);
  if (stored && !(numberOf(version) > numberOf(stored.version))) return 'old version';

  // Without a key nothing could be verified, so nothing is downloaded.
  const { public_key } = buildConfig.service_keys;
  const download = public_key ? await downloadPushLive(url, public_key) : undefined;
  if (!download?.valid) throw new Error('Push live validation failed');
  await saveStoredJsonItem(STORAGE_KEY, { data: download.data, version });
  return 'stored';
};

/** The checks that run or wait, by version. One runs at a time, so that an older version can't replace a newer one. */
const pending = new Map<string, ReturnType<typeof check>>();

export const onNewPushLive = (version: string, url: string) => {
  const checked =
    pending.get(version) ??
    Promise.allSettled(pending.values())
      .then(() => check(version, url))
      .finally(() => pending.delete(version));
  pending.set(version, checked);
  return checked;
};

interface StaticData {
  config?: { styles?: { colors?: object; font?: object } };
}

/** The stored configuration over the app's defaults. */
export const getLastPushLive = async () => {
  const stored = await readStored();
  if (!stored) return null;
  const data: StaticData = JSON.parse(stored.data);
  const { colors, font } = data.config?.styles ?? {};
  const usual = defaultAppConfig.styles;
  const styles = { colors: { ...usual.colors, ...colors }, font: { ...usual.font, ...font } };
  return { version: stored.version, data: { ...data, config: { ...defaultAppConfig, ...data.config, styles } } };
};
