import type * as Sentry from '@sentry/react-native';
import buildConfig from 'build-config';
import { isIos } from '../os';

export type CrashMetadata = Record<string, unknown>;

export type CrashReporterStart = {
  user: { id: string; name: string };
  /** The release of the app's code. */
  codeVersion: string;
  /** Sections of facts that go with every report. */
  metadata: Record<string, CrashMetadata>;
};

const { project_notifier_api_key: key, ...enabled } = buildConfig.bugsnag_bug_reports;
const isWanted = key !== '' && (isIos ? enabled.is_enabled_ios : enabled.is_enabled_android);

let reporter: Promise<typeof Sentry> | undefined;

const withBugSnag = (report: (sentry: typeof Sentry) => void) => void reporter?.then(report).catch(() => {});

/** Only where the build configuration switches reports on and names the service's address for them. */
export async function startCrashReporter({ user, codeVersion, metadata }: CrashReporterStart): Promise<void> {
  if (!isWanted) return;
  reporter = import('@sentry/react-native').then((sentry) => {
    sentry.init({ dsn: key, release: codeVersion, sendDefaultPii: false });
    sentry.setUser({ id: user.id, username: user.name });
    for (const [name, section] of Object.entries(metadata)) sentry.setContext(name, section);
    return sentry;
  });
  await reporter;
}

/** Does nothing before the reporter was started. */
export const reportError = (error: unknown, metadata: CrashMetadata = {}): void =>
  withBugSnag((sentry) => sentry.captureException(error, { extra: metadata }));
