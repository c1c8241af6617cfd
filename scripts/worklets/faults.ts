import { globSync, readFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import type { NodePath, types } from '@babel/core';
import { originFinder } from './origin.ts';
import { calledName, isMember, isWorklet, nameOf, read } from './read.ts';

type Call = NodePath<types.CallExpression>;

const mayHoldWorklets = /react-native-(reanimated|worklets|gesture-handler)|'worklet'/;
const notOnPhones = /\.(web|fake|test|bench|d)\.tsx?$/;
const workletLibraries = /^react-native-(reanimated|worklets|gesture-handler)/;
const leavesUiThread = /^(scheduleOnRN|runOnJS)$/;
const takesWorklet =
  /^(useAnimated(Style|Props|Reaction|ScrollHandler)|useDerivedValue|useFrameCallback|(schedule|run)OnUI)$/;

/** What shared values, lists, texts and numbers can do on either thread. */
const plainMethods = new Set([
  'modify',
  ...[Array, String, Number, Map, Set, RegExp].flatMap(({ prototype }) => Object.getOwnPropertyNames(prototype)),
]);

const firstNameOf = (path: NodePath): NodePath => {
  if (isMember(path)) return firstNameOf(path.get('object'));
  return path.isTSNonNullExpression() ? firstNameOf(path.get('expression')) : path;
};

/** A gesture with `runOnJS` runs its callbacks on the app's own thread, worklets or not. */
const staysOnAppThread = ({ parentPath }: NodePath) =>
  parentPath?.isCallExpression()
    ? parentPath.getStatementParent()?.getSource().includes('.runOnJS(true)')
    : parentPath
        ?.find((path) => path.isObjectExpression())
        ?.getSource()
        .includes('runOnJS: true');

/** One line for each call that would throw on a phone's UI thread, in the files below `root`. */
export function workletFaults(root: string): string[] {
  const originOf = originFinder(root);

  /** A worklet takes along what is declared inside it, and the thread has its own `Math` and the like. */
  const isFromOutside = (value: NodePath, worklet: NodePath) => {
    const name = nameOf(firstNameOf(value).node);
    const binding = name && value.scope.getBinding(name);
    return !!binding && !binding.path.isDescendant(worklet);
  };

  const isPlainFunction = (value: NodePath) => {
    const origin = originOf(value);
    return typeof origin === 'object' && origin.isFunction() && !origin.find(isWorklet);
  };

  function mayBeCalled(callee: NodePath, name = '') {
    const origin = originOf(callee);
    if (typeof origin === 'object' && origin.isFunction()) return !isPlainFunction(callee);
    if (typeof origin === 'string' && workletLibraries.test(origin)) return true;
    // Where a prop comes from can't be seen here, so its name has to promise it.
    return /worklet$/i.test(name) || (isMember(callee) && plainMethods.has(name));
  }

  function faultOf(call: Call): string | undefined {
    const [callee, args, name] = [call.get('callee'), call.get('arguments'), calledName(call.node)];
    const noWorklet = (value: NodePath) =>
      `\`${value.getSource()}\` runs on the UI thread but is no worklet, so a phone throws. Begin it with 'worklet', ` +
      `or call it through scheduleOnRN. A prop that always holds a worklet has a name that ends in "Worklet".`;

    if (args[0] && takesWorklet.test(name ?? '') && isPlainFunction(args[0])) return noWorklet(args[0]);
    const worklet = call.getAncestry().findLast(isWorklet);
    if (!worklet || staysOnAppThread(worklet)) return undefined;
    if (leavesUiThread.test(name ?? '')) {
      const target = args[0] && originOf(args[0]);
      const isMadeInside = typeof target === 'object' && target.isFunction() && target.isDescendant(worklet);
      return isMadeInside ? `${name} takes only a function that is declared outside the worklet.` : undefined;
    }
    if (isFromOutside(callee, worklet) && !mayBeCalled(callee, name)) return noWorklet(callee);
    const callback = args.find(isPlainFunction);
    return callback && noWorklet(callback);
  }

  const faults: string[] = [];
  for (const file of globSync('**/*.{ts,tsx}', { cwd: root }).map((name) => join(root, name))) {
    if (notOnPhones.test(file) || !mayHoldWorklets.test(readFileSync(file, 'utf8'))) continue;
    const check = (call: NodePath) => {
      const fault = faultOf(call as Call);
      if (fault) faults.push(`${relative('.', file)}:${call.node.loc?.start.line}: ${fault}`);
    };
    read(file).traverse({ CallExpression: check, OptionalCallExpression: check });
  }
  return faults;
}
