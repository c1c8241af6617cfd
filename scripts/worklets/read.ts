import { readFileSync, statSync } from 'node:fs';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { transformSync, type NodePath, type PluginObj, types } from '@babel/core';

type Program = NodePath<types.Program>;

// The plug-in that compiles for the phones begins by marking every function that it will turn into a worklet.
// That pass is all we need, so its slow visitor is replaced below.
const workletsPlugin: () => PluginObj = createRequire(import.meta.url)('react-native-worklets/plugin');

const programs = new Map<string, Program>();

/** A file's syntax tree, in which each worklet has its `'worklet'` line, written by hand or not. */
export function read(file: string): Program {
  if (!programs.has(file)) {
    transformSync(readFileSync(file, 'utf8'), {
      filename: file,
      configFile: false,
      babelrc: false,
      code: false,
      parserOpts: { plugins: file.endsWith('x') ? ['typescript', 'jsx'] : ['typescript'] },
      plugins: [{ ...workletsPlugin(), visitor: { Program: (program: Program) => void programs.set(file, program) } }],
    });
  }
  return programs.get(file)!;
}

export const fileOf = (path: NodePath): string => {
  const program = path.scope.getProgramParent().block;
  return [...programs].find(([, { node }]) => node === program)![0];
};

/** The file that a phone loads for an import; none for a library. */
export function resolve(name: string, from: string, root: string): string | undefined {
  if (!/^(\.|@\/)/.test(name)) return undefined;
  const base = name.startsWith('@/') ? join(root, name.slice(2)) : join(dirname(from), name);
  return ['', '.ts', '.tsx', '/index.ts', '/index.tsx']
    .map((ending) => base + ending)
    .find((file) => /\.tsx?$/.test(file) && statSync(file, { throwIfNoEntry: false })?.isFile());
}

export const isWorklet = (path: NodePath): boolean =>
  path.isFunction() &&
  types.isBlockStatement(path.node.body) &&
  path.node.body.directives.some(({ value }) => value.value === 'worklet');

export const nameOf = (node: types.Node | null | undefined): string | undefined =>
  types.isIdentifier(node) ? node.name : types.isStringLiteral(node) ? node.value : undefined;

export const isMember = (path: NodePath): path is NodePath<types.MemberExpression> =>
  path.isMemberExpression() || path.isOptionalMemberExpression();

/** `scrollTo` for both `scrollTo(…)` and `list.scrollTo(…)`. */
export const calledName = ({ callee }: types.CallExpression | types.OptionalCallExpression) =>
  nameOf('property' in callee ? callee.property : callee);
