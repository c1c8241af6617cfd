/**
 * Runs beside the app and hears of every exception, also of those that the app catches and gets over: a call of a
 * function that doesn't exist is a fault wherever it happens.
 */
import { Session } from 'node:inspector/promises';
import { parentPort, workerData } from 'node:worker_threads';

/** Not those that a program may expect, such as a request that fails. */
const errors = /^(TypeError|ReferenceError|RangeError)/;
/** How Expo, React Native and Firebase say that a module or a function is missing on the native side. */
const gaps =
  /Cannot find native module|is not available on|could not be found\. Verify that|Native module .* is not registered/;
/** These are how the app and its libraries find out, and how React looks for the component that threw. */
const questions = /^TypeError: Invalid URL|native module 'ExpoGo'|DetermineComponentFrameRoot/;

const session = new Session();
session.connectToMainThread();
session.on('Debugger.paused', ({ params }) => {
  const { description = '' } = params.data as { description?: string };
  if (
    (errors.test(description) || gaps.test(description)) &&
    !questions.test(description) &&
    description.includes(workerData)
  )
    parentPort!.postMessage(`threw ${description.split('\n').slice(0, 8).join('\n')}`);
  // It goes on by itself where the session ends first.
  session.post('Debugger.resume').catch(() => undefined);
});
parentPort!.once('message', () => session.disconnect());
await session.post('Debugger.enable');
await session.post('Debugger.setPauseOnExceptions', { state: 'all' });
parentPort!.postMessage('ready');
