export type AnalyticsParameters = Record<string, unknown>;

/** Names are the service's own, as "screen_view" or "view_item_list". */
export async function logEvent(_name: string, _parameters?: AnalyticsParameters): Promise<void> {}

export async function setAnalyticsUser(_id: string | null): Promise<void> {}

export async function setUserProperties(_properties: Record<string, string | null>): Promise<void> {}
