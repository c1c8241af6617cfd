import * as NetInfo from '@react-native-community/netinfo';
import { phoneModule } from '../phoneModule';

export type NetworkState = {
  isConnected: boolean;
  /** As the phone names it: "wifi", "cellular", "none", "unknown" and others. */
  type: string;
};

// The library would ask a server of its own choice whether the internet is there; nobody here wants to know.
NetInfo.configure({ reachabilityShouldRun: () => false });

let nextLook: ReturnType<typeof setTimeout> | undefined;

function read({ isConnected, isInternetReachable, type }: NetInfo.NetInfoState): NetworkState {
  // Android keeps a mobile network that has lost its signal, as in a tunnel.
  if (isInternetReachable === false && phoneModule?.isNetworkSuspended?.()) {
    // The library tells of the signal's return only once Android has reached Google again.
    clearTimeout(nextLook);
    nextLook = setTimeout(() => void NetInfo.refresh(), 5000);
    return { isConnected: false, type: 'none' };
  }
  // Android doesn't know at first, which mustn't start the app as without a network.
  return { isConnected: isConnected === true || type === 'unknown', type };
}

export const getNetworkState = async (): Promise<NetworkState> => read(await NetInfo.fetch());

/** Calls with the present state first, then at each change. Returns what ends it. */
export const onNetworkChange = (listener: (state: NetworkState) => void): (() => void) =>
  NetInfo.addEventListener((state) => {
    if (state.isConnected !== null) listener(read(state));
  });
