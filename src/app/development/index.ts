/**
 * Sessions in which a test build runs the code that a developer is writing. The overlay and the screens are not among
 * these, since the app asks for the managers before its features may load.
 */
export { getDevSessionManager } from './devSessionManager';
export { getWebSocketManager, WebSocketCodes } from './webSocketManager';
