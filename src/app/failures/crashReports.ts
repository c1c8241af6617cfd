import { coreVersion } from '@/hooks';
import { startCrashReporter } from '@/platform/crash';
import type { BuildConfig } from '@/store/config';

/** Reports are silently left out where the reporter could not be started. */
export const initBagsnag = ({ bundleid, app_name, app_id, server_url, core_ref }: BuildConfig) =>
  startCrashReporter({
    user: { id: bundleid, name: app_id },
    codeVersion: coreVersion,
    metadata: {
      appDetails: { appName: app_name, connectedSite: server_url, branchName: core_ref, coreVersion },
    },
  }).catch(() => undefined);
