/*
 * Runs the worklet check as a program of its own on a small made-up project and compares what it
 * reports with two lists of snippets. Each snippet becomes one line of a component, so a reported
 * line number leads back to its text. The check has to name the snippets in `wrong`, in their
 * order, and none of those in `right`.
 */
import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { test } from 'node:test';

/**
 * `marked` is a worklet and `plain` is not. Both are also reached through an object and a hook, so
 * that names have to be followed.
 */
const helpers = `
  export const plain = () => 1;
  export function marked() { 'worklet'; }
  export const tools = { plain, marked };
  export const useTools = () => ({ plain, marked });`;

const head = `
  import { useAnimatedStyle, useAnimatedScrollHandler, withTiming } from 'react-native-reanimated';
  import { format } from 'date-fns';
  import { plain, marked, tools, useTools, renamed } from '@/all';
  import * as all from './all';
  export function Screen({ onClose, moveWorklet, navigation, offset }) {`;

const wrong = [
  `useAnimatedStyle(() => plain())`,
  `useAnimatedStyle(() => renamed())`,
  `useAnimatedStyle(() => all.tools.plain())`,
  `useAnimatedStyle(() => [1].map(plain))`,
  `useAnimatedStyle(() => format(1))`,
  `useAnimatedStyle(plain)`,
  `useAnimatedScrollHandler({ onScroll() { navigation.goBack(); } })`,
  `withTiming(1, {}, () => onClose?.())`,
  `withTiming(1, {}, () => scheduleOnRN(() => 1))`,
  `usePanGesture({ onUpdate: () => plain() })`,
  `Gesture.Pan().onEnd(() => plain())`,
  `const [, setOpen] = useState(); function close() { 'worklet'; setOpen(false); }`,
];
const right = [
  `useAnimatedStyle(() => withTiming(Math.max(marked(), tools.marked(), offset.get(), moveWorklet())))`,
  `useAnimatedStyle(() => { const half = (n) => n / 2; return [half(1)].map(half); })`,
  `const { marked: mine } = useTools(); useAnimatedStyle(() => mine())`,
  `const kept = useCallback(() => { 'worklet'; }, []); useAnimatedStyle(() => kept())`,
  `withTiming(plain(), {}, () => scheduleOnRN(plain))`,
  `usePanGesture({ runOnJS: true, onUpdate: () => plain() })`,
  `Gesture.Pan().onEnd(() => plain()).runOnJS(true)`,
];

void test('names the calls that would throw on the UI thread, and no others', () => {
  const folder = mkdtempSync(join(tmpdir(), 'worklets-'));
  const lines = [...head.split('\n'), ...[...wrong, ...right].map((line) => `${line};`), '}'];
  writeFileSync(join(folder, 'helpers.ts'), helpers);
  writeFileSync(join(folder, 'all.ts'), `export * from './helpers'; export { plain as renamed } from './helpers';`);
  writeFileSync(join(folder, 'Screen.tsx'), lines.join('\n'));
  const { status, stderr } = spawnSync('node', ['scripts/worklets/check.ts', folder], { encoding: 'utf8' });
  // Removed before the assertions, so that a failed one leaves no folder behind.
  rmSync(folder, { recursive: true });

  const named = [...stderr.matchAll(/Screen\.tsx:(\d+):/g)].map(([, line]) => lines[Number(line) - 1]?.slice(0, -1));
  // The comparison is exact: a snippet that is reported twice fails too.
  assert.deepEqual(named, wrong);
  assert.equal(status, 1);
});
