import { performance } from 'node:perf_hooks';
import vm from 'node:vm';
import { createScheduler } from './scheduler.ts';

/** The global object of the app's script. */
export type Global = Record<string, any>;

/** What JavaScript has in Node, but not in Hermes. */
const missing = ['WebAssembly', 'SharedArrayBuffer', 'Atomics', 'Iterator', 'console'];
const missingInIntl = [
  'DisplayNames',
  'DurationFormat',
  'ListFormat',
  'Locale',
  'PluralRules',
  'RelativeTimeFormat',
  'Segmenter',
];

/**
 * A timer that waits longer than this may be one that never ends, such as a look for news every minute. Pictures are
 * taken once conversations have come into view.
 */
const SOON = process.env['PICTURES'] ? 3000 : 400;

/**
 * Runs scripts as Hermes does on a phone, with nothing around them but what React Native's native side installs there.
 * Whatever they throw is told to `onFault`.
 */
export function startHermes(onFault: (fault: string) => void) {
  const global = vm.createContext(vm.constants.DONT_CONTEXTIFY) as Global;
  for (const name of missing) delete global[name];
  for (const name of missingInIntl) delete global['Intl'][name];

  /** What the app is about to do: timers that end soon, and what the native side has been asked and will answer. */
  const pending = new Map<unknown, unknown>();

  /** Calls a function of the app from outside. */
  function call<Args extends unknown[]>(run: (...args: Args) => unknown, ...args: Args) {
    try {
      return run(...args);
    } catch (error) {
      onFault(`threw ${describe(error)}`);
      return undefined;
    }
  }

  /** Makes a native function callable for the app: its failures and promises are those of the app's own JavaScript. */
  function native<Args extends unknown[]>(run: (...args: Args) => unknown) {
    const asError = (error: unknown) =>
      error instanceof Error ? Object.assign(new global.Error(error.message), { code: 'ERR_NATIVE' }) : error;
    return (...args: Args) => {
      try {
        const answer = run(...args);
        if (!(answer instanceof Promise)) return answer;
        pending.set(answer, run);
        const { promise, resolve, reject } = global['Promise'].withResolvers();
        void answer.then(resolve, (error) => reject(asError(error))).finally(() => pending.delete(answer));
        return promise;
      } catch (error) {
        throw asError(error);
      }
    };
  }

  const timers = new Map<number, NodeJS.Timeout>();
  let lastTimer = 0;
  const clear = (id: number) => {
    clearTimeout(timers.get(id));
    timers.delete(id);
    pending.delete(id);
  };
  function later(run: (...args: any[]) => unknown, delay = 0, args: unknown[] = []) {
    const id = ++lastTimer;
    const end = () => {
      clear(id);
      call(run, ...args);
    };
    timers.set(id, setTimeout(end, delay));
    if (delay <= SOON) pending.set(id, run);
    return id;
  }
  function repeat(run: (...args: any[]) => unknown, delay = 0, ...args: unknown[]) {
    const id = ++lastTimer;
    timers.set(
      id,
      setInterval(() => call(run, ...args), delay),
    );
    return id;
  }

  Object.assign(global, {
    global,
    HermesInternal: { hasPromise: () => true, hasES6Class: () => true, getRuntimeProperties: () => ({}) },
    setTimeout: (run: () => unknown, delay?: number, ...args: unknown[]) => later(run, delay, args),
    setInterval: repeat,
    requestAnimationFrame: (run: (time: number) => unknown) => later(() => run(performance.now()), 16),
    clearTimeout: clear,
    clearInterval: clear,
    cancelAnimationFrame: clear,
    nativePerformanceNow: () => performance.now(),
    nativeRuntimeScheduler: createScheduler(later),
    atob,
    btoa,
    TextEncoder: class {
      encoding = 'utf-8';
      encode = (text = '') => new global.Uint8Array(Buffer.from(text));
    },
  });

  return {
    global,
    onFault,
    call,
    native,
    later,
    pending,
    run: (script: string, filename: string) => vm.runInContext(script, global, { filename }),
    stop() {
      for (const id of timers.keys()) clear(id);
    },
  };
}

export type Hermes = ReturnType<typeof startHermes>;

/** Errors of the app come from a JavaScript of its own, so `instanceof Error` doesn't know them. */
export const describe = (error: unknown): string =>
  (error as Error | undefined)?.stack?.split('\n').slice(0, 8).join('\n') ?? String(error);
