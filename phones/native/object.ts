import type { Hermes } from '../hermes.ts';
import type { Members } from '../installed/members.ts';

/** What a native module or object answers, as far as it matters to the tests. */
export type Answers = Record<string, any>;

/** Whoever holds the phone allows the app nothing. */
const refusal = { status: 'denied', granted: false, canAskAgain: false, expires: 'never' };

/**
 * Describes the members that a native object has on the phone, and no others. Those without an answer do nothing.
 * `answersOf` finds the answers of the object that was asked.
 */
export function describeMembers(hermes: Hermes, members: Members, answersOf: (asked: object) => Answers) {
  const describeMember = (name: string, kind: string): PropertyDescriptor => {
    const isPromise = kind === 'promise';
    if (kind === 'value')
      return {
        get: function (this: object) {
          return answersOf(this)[name];
        },
        set: () => undefined,
      };
    return {
      value: function (this: object, ...args: unknown[]) {
        const answers = answersOf(this);
        const answer = () => answers[name]?.(...args);
        const nothing = name.endsWith('PermissionsAsync') ? refusal : null;
        return hermes.native(isPromise ? async () => (await answer()) ?? nothing : answer)();
      },
      writable: true,
    };
  };
  return Object.fromEntries(
    [...members].map(([name, kind]) => [name, { ...describeMember(name, kind), enumerable: true, configurable: true }]),
  );
}

export function createObject(hermes: Hermes, members: Members, answers: Answers = {}, base: object = {}) {
  // Some modules gather their values elsewhere in their code.
  const gathered = members.has('*') ? Object.keys(answers).map((name) => [name, 'value'] as const) : [];
  return Object.defineProperties(
    base,
    describeMembers(hermes, new Map([...gathered, ...members]), () => answers),
  );
}
