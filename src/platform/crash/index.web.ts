/*
 * Keeps reported errors in an array in memory. Reports are taken only between a start and the next
 * reset, and each carries the metadata given at that start.
 */
import type { CrashMetadata, CrashReporterStart } from './index';

export type CrashReport = { error: unknown; metadata: CrashMetadata };

/** Nothing leaves this machine: what the reporting service would get is read here. */
export const crashReports: CrashReport[] = [];

let started: CrashReporterStart | undefined;

export async function startCrashReporter(start: CrashReporterStart): Promise<void> {
  started = start;
}

export function reportError(error: unknown, metadata: CrashMetadata = {}): void {
  if (!started) return;
  // Spread last, the report's own metadata replaces a start section of the same name.
  crashReports.push({ error, metadata: { ...started.metadata, ...metadata } });
  console.error('Reported:', error, metadata);
}

export function resetCrashReporter() {
  started = undefined;
  // Emptied in place, since importers hold this same array.
  crashReports.length = 0;
}
