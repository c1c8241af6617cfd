/**
 * The whole store. Each room adds its slices beside their reducers:
 * `declare module '@/store/state' { interface RootState extends StateOf<typeof forumReducers> {} }`
 */
export interface RootState {}

/**
 * What every effect handler and every function action is given. Rooms above the store add what is theirs, as navigation
 * does with its service.
 */
export interface IoOptions {
  /** Takes the place of the client that `getApi` gives, at start-up. */
  api?: unknown;
  /** Takes the place of asking the phone, at start-up. */
  isDeviceOffline?: () => Promise<boolean>;
}
