/*
 * Sets `expo` on the app's global object, with the base classes and one object for each installed
 * module. Which members a module has comes from `installed`, and what they do from `answersOf` and
 * `classesOf`. For a module's class the app holds a shell around an instance of ours: `inside`
 * unwraps arguments on their way in, `outside` wraps results on their way out, and both rely on
 * the maps that `createClass` fills.
 */
import { randomUUID } from 'node:crypto';
import type { Hermes } from '../hermes.ts';
import type { ExpoModule } from '../installed/expo.ts';
import { createObject, describeMembers, type Answers } from './object.ts';

type Listener = (...args: unknown[]) => void;

/** What a module's classes are made of: each instance answers for one object of the app. */
export type Classes = Record<string, new (...args: any[]) => object>;

/** Installs what Expo's native side gives the app: its base classes, and its modules with their own. */
export function installExpo(
  hermes: Hermes,
  installed: Map<string, ExpoModule>,
  answersOf: Record<string, Answers>,
  classesOf: Record<string, Classes>,
) {
  class EventEmitter {
    #listeners = new Map<string, Set<Listener>>();
    addListener(event: string, listener: Listener) {
      // A set holds each listener once: adding the same function twice calls it once, and either
      // `remove` takes it away.
      const listeners = this.#listeners.get(event) ?? new Set();
      this.#listeners.set(event, listeners.add(listener));
      return { remove: () => listeners.delete(listener) };
    }
    removeListener(event: string, listener: Listener) {
      this.#listeners.get(event)?.delete(listener);
    }
    removeAllListeners(event: string) {
      this.#listeners.delete(event);
    }
    emit(event: string, ...args: unknown[]) {
      for (const listener of this.#listeners.get(event) ?? []) listener(...args);
    }
    listenerCount = (event: string) => this.#listeners.get(event)?.size ?? 0;
  }
  class NativeModule extends EventEmitter {}
  class SharedObject extends EventEmitter {
    release() {}
  }
  class SharedRef extends SharedObject {}

  /** Which instance of ours answers for an object of the app. */
  const insides = new WeakMap<object, object>();
  // Whatever has no instance behind it, such as a text or a plain object, passes as it is.
  const inside = (value: unknown) => insides.get(value as object) ?? value;
  const natives = new Map<unknown, typeof SharedRef>();
  /** An object that another one gives, as a file gives its handle, is made for the app here. */
  function outside(answer: unknown) {
    // The answer's own constructor decides, so a promise goes through untouched, along with what
    // it resolves to.
    const Native = natives.get((answer as object | undefined)?.constructor);
    if (!Native) return answer;
    // Runs the constructor of `SharedRef` but gives the object the prototype of `Native`. Calling
    // `new Native()` would create a second instance of ours beside the answer.
    const made: object = Reflect.construct(SharedRef, [], Native);
    insides.set(made, answer as object);
    return made;
  }

  function createClass(members: ExpoModule['members'], Inside: Classes[string] = Object) {
    class Native extends SharedRef {
      constructor(...args: unknown[]) {
        super();
        insides.set(this, new Inside(...args.map(inside)));
      }
    }
    for (const [name, member] of Object.entries(
      describeMembers(hermes, members, (asked) => insides.get(asked) ?? {}),
    )) {
      const run = member.value;
      // Only members with a `value` are wrapped. `run` still gets the app's object as `this`,
      // because that is the key in `insides`.
      if (run)
        member.value = function (this: object, ...args: unknown[]) {
          return outside(run.apply(this, args.map(inside)));
        };
      Object.defineProperty(Native.prototype, name, member);
    }
    // `Object` stands for a class without one of ours. Were it registered, `outside` would turn
    // each plain object that a function returns into this class.
    if (Inside !== Object) natives.set(Inside, Native);
    return Native;
  }

  function createModule(name: string, { members, classes, views }: ExpoModule) {
    const made = [...classes].map(([one, its]) => [one, createClass(its, classesOf[name]?.[one])]);
    const drawn = [...views].flatMap(([view, its], nth) => {
      const functions = createObject(hermes, its);
      return [[`${name}_${view}`, functions], ...(nth === 0 ? [[name, functions]] : [])];
    });
    const module = createObject(hermes, members, answersOf[name], new NativeModule());
    return Object.assign(module, Object.fromEntries(made), { ViewPrototypes: Object.fromEntries(drawn) });
  }

  const modules = Object.fromEntries([...installed].map(([name, module]) => [name, createModule(name, module)]));
  hermes.global.expo = {
    EventEmitter,
    NativeModule,
    SharedObject,
    SharedRef,
    modules,
    uuidv4: randomUUID,
    getViewConfig(moduleName: string, viewName?: string) {
      const module = installed.get(moduleName);
      // Without a view's name, a known module is enough. The name is only checked, as props and
      // events are kept for the module as a whole.
      if (!module || (viewName && !module.views.has(viewName))) return null;
      // The native name differs in its beginning: `onLoad` is registered under `topLoad`.
      const eventOf = (name: string) => [name.replace('on', 'top'), { registrationName: name }];
      return {
        validAttributes: Object.fromEntries([...module.props, ...module.events].map((name) => [name, true])),
        directEventTypes: Object.fromEntries(module.events.map(eventOf)),
      };
    },
  };
}
