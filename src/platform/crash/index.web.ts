import type { CrashMetadata, CrashReporterStart } from './index';

export type CrashReport = { error: unknown; metadata: CrashMetadata; breadcrumbs: string[] };

/** Nothing leaves this machine: what the reporting service would get is read here. */
export const crashReports: CrashReport[] = [];

let started: CrashReporterStart | undefined;
let breadcrumbs: string[] = [];

export async function startCrashReporter(start: CrashReporterStart): Promise<void> {
  started = start;
}

export function reportError(error: unknown, metadata: CrashMetadata = {}): void {
  if (!started) return;
  crashReports.push({ error, metadata: { ...started.metadata, ...metadata }, breadcrumbs });
  breadcrumbs = [];
  console.error('Reported:', error, metadata);
}

export function leaveBreadcrumb(message: string): void {
  if (started) breadcrumbs.push(message);
}

export function resetCrashReporter() {
  started = undefined;
  crashReports.length = 0;
  breadcrumbs = [];
}
