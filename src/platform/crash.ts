export type CrashMetadata = Record<string, unknown>;

export type CrashReporterStart = {
  user: { id: string; name: string };
  /** The release of the app's code. */
  codeVersion: string;
  /** Sections of facts that go with every report. */
  metadata: Record<string, CrashMetadata>;
};

export async function startCrashReporter(_start: CrashReporterStart): Promise<void> {
  throw new Error('Being written');
}

/** Does nothing before the reporter was started. */
export function reportError(_error: unknown, _metadata?: CrashMetadata): void {}

/** Notes what happened, to be sent with the next report. */
export function leaveBreadcrumb(_message: string, _metadata?: CrashMetadata): void {}
