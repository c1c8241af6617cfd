/*
 * Holds whether the device is online and whether the site is in maintenance, as two small slices.
 * `NetworkManager` hands connection reports to a callback and drops repeated ones;
 * `changeNetworkStatus` makes the action that puts such values into the `network` slice.
 */
import { onNetworkChange } from '@/platform/network';
import { makeAction } from '../action';
import { ActionTypes } from '../actionTypes';
import { slice, type StateOf } from '../slice';

interface NetworkState {
  online: boolean;
  /** As the phone names it, such as "wifi" or "cellular". */
  connectionType?: string;
}

/**
 * The app counts as online until a status action says otherwise. Each action replaces both fields,
 * so a report without a type clears the earlier one.
 */
export const network = slice<NetworkState>(
  { online: true },
  { [ActionTypes.NETWORK_STATUS_CHANGE]: (_, { online, connectionType }) => ({ online, connectionType }) },
);

/** Taken from the site's latest response. */
export const maintenanceMode = slice(
  { isMaintenanceModeOn: false },
  {
    [ActionTypes.ENABLE_MAINTENANCE_MODE]: () => ({ isMaintenanceModeOn: true }),
    [ActionTypes.DISABLE_MAINTENANCE_MODE]: () => ({ isMaintenanceModeOn: false }),
  },
);

export const networkReducers = { network, maintenanceMode };

declare module '@/store/state' {
  interface RootState extends StateOf<typeof networkReducers> {}
}

export const changeNetworkStatus = (online: boolean, connectionType?: string) =>
  makeAction(ActionTypes.NETWORK_STATUS_CHANGE, { online, connectionType });

/** Passes on each change of the connection or its type, and the first report. */
export class NetworkManager {
  private unsubscribeListener?: () => void;
  private isConnected?: boolean;
  private type?: string;

  subscribe(callback: (isConnected: boolean, connectionType: string) => void) {
    this.unsubscribeListener = onNetworkChange(({ isConnected, type }) => {
      // Both fields start undefined, so the first report differs from them and passes. Later, wifi
      // to cellular passes although `isConnected` stays true.
      if (isConnected === this.isConnected && type === this.type) return;
      this.isConnected = isConnected;
      this.type = type;
      callback(isConnected, type);
    });
  }

  unsubscribe() {
    this.unsubscribeListener?.();
  }
}

declare module '@/store/action' {
  interface ActionFields extends FieldsOf<typeof changeNetworkStatus> {}
}
