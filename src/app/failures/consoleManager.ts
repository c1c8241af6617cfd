import { isTestApp } from '@/store/config';
import { getWebSocketManager, WebSocketCodes } from '../development';

const GATHER = 500;
const silent = () => undefined;

/** Development aids would only cost time in the app. */
export const silenceTimings = () => Object.assign(console, { time: silent, timeEnd: silent, count: silent });

/** Sends console output to the developer's computer while a session is open. */
export class ConsoleManager {
  private queue: unknown[] = [];
  private isScheduled = false;

  init() {
    if (isTestApp()) Object.assign(console, { log: silent, warn: silent, error: silent });
  }

  queueLog(entry: unknown) {
    this.queue.push(entry);
    if (this.isScheduled) return;
    this.isScheduled = true;
    setTimeout(() => this.sendLogs(), GATHER);
  }

  sendLogs() {
    this.isScheduled = false;
    const socket = getWebSocketManager();
    if (!socket.isConnected) return;
    socket.sendMessage({ code: WebSocketCodes.DEBUG_LOG, msg: this.queue });
    this.queue = [];
  }
}
