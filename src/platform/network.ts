export type NetworkState = {
  isConnected: boolean;
  /** As the phone names it: "wifi", "cellular", "none", "unknown" and others. */
  type: string;
};

export async function getNetworkState(): Promise<NetworkState> {
  throw new Error('Being written');
}

/** Calls with the present state first, then at each change. Returns what ends it. */
export function onNetworkChange(_listener: (state: NetworkState) => void): () => void {
  throw new Error('Being written');
}
