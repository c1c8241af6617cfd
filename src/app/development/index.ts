/**
 * Sessions in which a test build runs the code that a developer is writing. The overlay and the screens are not among
 * these, since the app asks for the managers before its features may load.
 */
export { getBundleManager } from './bundleManager';
export { BundlerStatus, getDevSessionManager, type SessionInfo } from './devSessionManager';
export { getWebSocketManager, WebSocketCodes, WebSocketEvents } from './webSocketManager';
