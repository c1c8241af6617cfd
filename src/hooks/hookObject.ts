import type { ComponentType, ReactNode } from 'react';
import type { ImageSourcePropType } from 'react-native';

/**
 * A hook object holds slots: plain properties that the app reads whenever it needs them, each with a default and one
 * operation that changes it. A class states its slots, and the factory adds the operations:
 *
 *     export class ForumsHooksApi extends hookObject({
 *       showSearch: filter<boolean>(),                 // changed by `setShowSearch`
 *       isSorted: via('hideSorting', switchedOff()),   // changed by `hideSorting`
 *     }) {}
 */
export const hookObject = <Slots extends Record<string, AnySlot>>(slots: Slots) =>
  class {
    constructor() {
      const hooks = this as Record<string, unknown>;
      for (const [name, slot] of Object.entries(slots)) {
        hooks[name] = slot.initial;
        // Bound to its object, since custom code likes to take an operation off before it calls it, and not enumerable,
        // so that a printed or copied hook object is its slots alone.
        const operation = slot.operation((change) => {
          hooks[name] = change(hooks[name]);
        });
        Object.defineProperty(hooks, slot.operationName ?? setterName(name), { value: operation });
      }
    }
  } as new () => HookObject<Slots>;

/** Only slots are enumerable, so that a fresh object's defaults can be laid over one that is in use. */
export const restoreDefaults = (hooks: object) => Object.assign(hooks, new (hooks.constructor as new () => object)());

const setterName = <Name extends string>(slot: Name) =>
  `set${slot.charAt(0).toUpperCase()}${slot.slice(1)}` as SetterName<Name>;

type SetterName<Name extends string> = `set${Capitalize<Name>}`;

/** Replaces a slot's value by one made from it. A value is never changed in place: defaults are shared. */
type Update<Value> = (change: (current: Value) => Value) => void;

interface Slot<Value, Operation> {
  initial: Value;
  operation: (update: Update<Value>) => Operation;
  operationName?: string;
}

type AnySlot = Slot<any, (...input: any[]) => unknown>;

type OperationName<Name, S> = S extends { operationName: infer Given extends string }
  ? Given
  : SetterName<Name & string>;

type HookObject<Slots extends Record<string, AnySlot>> = {
  readonly [Name in keyof Slots]: Slots[Name]['initial'];
} & {
  readonly [Name in keyof Slots as OperationName<Name, Slots[Name]>]: ReturnType<Slots[Name]['operation']>;
};

/** Names the operation of a slot whose setter isn't simply called `set…`. */
export const via = <Name extends string, Value, Operation>(operationName: Name, slot: Slot<Value, Operation>) => ({
  ...slot,
  operationName,
});

/** Any value, replaced as it stands: the last call wins. */
export const value = <Value>(initial: Value): Slot<Value, (next: Value) => void> => ({
  initial,
  operation: (update) => (next) => update(() => next),
});

/** A value or a function that isn't there until custom code gives one. */
export const optional = <Value>() => value<Value | undefined>(undefined);

/** What a replaceable part receives: the inputs named here, as in 'item colors t', and whatever else its screen has. */
export type Inputs<Names extends string = ''> = { [Name in Words<Names>]: any } & { [input: string]: any };

type Words<Text extends string> = Text extends `${infer First} ${infer Rest}` ? First | Words<Rest> : Exclude<Text, ''>;

/** A component shown in place of a built-in part, or where the app has none. */
export const component = <Names extends string = ''>() => optional<ComponentType<Inputs<Names>>>();

/** A function that draws something from one record of inputs. */
export const renderer = <Names extends string = ''>() => optional<(inputs: Inputs<Names>) => ReactNode>();

/** A function called at a certain moment with one record of inputs, in most cases in place of a built-in step. */
export const callback = <Names extends string = ''>() => optional<(inputs: Inputs<Names>) => unknown>();

/** A picture: an address or a bundled image. */
export const image = () => optional<ImageSourcePropType>();

/** Rewrites a value before the app uses it; by default the value stays as it is. */
export const filter = <Value = any, Context extends unknown[] = any[]>() =>
  value<(value: Value, ...context: Context) => Value>((unchanged, ..._context) => unchanged);

/** Answers a question about what it receives. */
export const predicate = <Subject extends unknown[] = any[]>(answer: boolean) =>
  value<(...subject: Subject) => boolean>(() => answer);

/** A flag whose operation takes no value. */
export const flag = <Value extends boolean | undefined>(initial: Value, turned: Value): Slot<Value, () => void> => ({
  initial,
  operation: (update) => () => update(() => turned),
});

/** A flag that is off until its operation is called. */
export const switchedOn = () => flag<boolean>(false, true);

/** A flag that is on until its operation is called. */
export const switchedOff = () => flag<boolean>(true, false);

/** A collection: `add` makes the next one from the present one and the operation's input. */
export const registry = <Value, Input extends unknown[]>(
  initial: Value,
  add: (current: Value, ...input: Input) => Value,
): Slot<Value, (...input: Input) => void> => ({
  initial,
  operation:
    (update) =>
    (...input) =>
      update((current) => add(current, ...input)),
});

/** Values under keys: a later one under the same key replaces the earlier one. */
export const keyed = <Value>() =>
  registry({} as Readonly<Record<string, Value>>, (entries, key: string, added: Value) => ({
    ...entries,
    [key]: added,
  }));

/** Values in the order they were added. */
export const list = <Value>() => registry([] as readonly Value[], (items, added: Value) => [...items, added]);

/** A list whose operation returns a function that takes the added value out again. */
export const removable = <Value>(): Slot<readonly Value[], (added: Value) => () => void> => ({
  initial: [],
  operation: (update) => (added) => {
    let isPresent = true;
    update((items) => [...items, added]);
    return () => {
      if (!isPresent) return;
      isPresent = false;
      update((items) => items.filter((_, at) => at !== items.indexOf(added)));
    };
  },
});
