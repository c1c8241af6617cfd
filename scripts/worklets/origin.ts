/*
 * Finds the expression that a name or call stands for, across files, so that a caller can see
 * whether it is a worklet. `originOf` takes an expression apart and hands names to `declared`,
 * members to `fieldOf` and calls to `resultOf`, which come back to it until nothing is left to
 * follow. Imports go through `moduleOf` to a file's syntax tree, where `exportOf` looks for the
 * name. A library ends the search with its name, and whatever can't be followed ends as undefined.
 */
import type { NodePath, types } from '@babel/core';
import { calledName, fileOf, isMember, nameOf, read, resolve } from './read.ts';

/** Where a value comes from: an expression or a whole file of ours, a library by its name, or nobody can tell. */
export type Origin = NodePath | string | undefined;

/** Follows names through constants, objects, imports and re-exports. `root` is the folder that `@/` stands for. */
export function originFinder(root: string) {
  const moduleOf = (name: string, from: NodePath): Origin => {
    const file = resolve(name, fileOf(from), root);
    return file ? read(file) : name;
  };

  // Named exports are searched before any `export *`, wherever they stand in the file. Among
  // several `export *` the first that yields something wins.
  function exportOf(program: NodePath<types.Program>, name: string): Origin {
    for (const line of program.get('body')) {
      if (line.isExportDefaultDeclaration() && name === 'default') return originOf(line.get('declaration'));
      if (!line.isExportNamedDeclaration()) continue;
      if (name in line.getOuterBindingIdentifiers()) return declared(name, program);
      const entry = line.node.specifiers.find(({ exported }) => nameOf(exported) === name);
      if (!entry) continue;
      const source = line.node.source && moduleOf(line.node.source.value, line);
      // Here the name stands for a whole module, as in `export * as tools from './tools'`.
      if (entry.type !== 'ExportSpecifier') return source ?? undefined;
      return source ? fieldOf(source, entry.local.name) : declared(entry.local.name, program);
    }
    return program
      .get('body')
      .map((line) =>
        line.isExportAllDeclaration() ? fieldOf(moduleOf(line.node.source.value, line), name) : undefined,
      )
      .find(Boolean);
  }

  function fieldOf(owner: Origin, name: string | undefined): Origin {
    // Whatever is taken from a library still counts as that library, and the unknown stays
    // unknown.
    if (typeof owner !== 'object') return owner;
    if (name && owner.isProgram()) return exportOf(owner, name);
    if (!name || !owner.isObjectExpression()) return undefined;
    const field = owner.get('properties').find(({ node }) => 'key' in node && nameOf(node.key) === name);
    return field?.isObjectProperty() ? originOf(field.get('value')) : field;
  }

  function declared(name: string, at: NodePath): Origin {
    const path = at.scope.getBinding(name)?.path;
    if (path?.isFunctionDeclaration()) return path;
    if (path?.parent.type === 'ImportDeclaration') {
      const source = moduleOf(path.parent.source.value, path);
      if (path.isImportNamespaceSpecifier()) return source;
      return fieldOf(source, path.isImportSpecifier() ? nameOf(path.node.imported) : 'default');
    }
    // Parameters end here, since their value depends on the caller.
    if (!path?.isVariableDeclarator()) return undefined;
    const [{ id }, value] = [path.node, path.get('init')];
    if (!value.hasNode()) return undefined;
    if (id.type === 'Identifier') return originOf(value);
    if (id.type !== 'ObjectPattern') return undefined;
    // For `const { marked: mine } = useTools()` the name `mine` is the value and `marked` the key,
    // so `marked` is looked up in what `useTools` returns.
    const field = id.properties.find((part) => 'value' in part && nameOf(part.value) === name);
    return field && 'key' in field ? fieldOf(originOf(value), nameOf(field.key)) : undefined;
  }

  function resultOf(maker: Origin): Origin {
    if (typeof maker !== 'object') return maker;
    if (!maker.isFunction()) return undefined;
    const body: NodePath = maker.get('body');
    if (!body.isBlockStatement()) return originOf(body);
    // Only a `return` directly in the function's body counts, and the last one at that. One inside
    // an `if` is not seen.
    const result = body
      .get('body')
      .findLast((line) => line.isReturnStatement())
      ?.get('argument');
    return result?.hasNode() ? originOf(result) : undefined;
  }

  function originOf(path: NodePath): Origin {
    if (path.isIdentifier()) return declared(path.node.name, path);
    if (path.isTSAsExpression()) return originOf(path.get('expression'));
    if (path.isTSSatisfiesExpression()) return originOf(path.get('expression'));
    if (path.isTSNonNullExpression()) return originOf(path.get('expression'));
    if (isMember(path)) return fieldOf(originOf(path.get('object')), nameOf(path.node.property));
    if (!path.isCallExpression()) return path;
    const [first] = path.get('arguments');
    if (first && calledName(path.node) === 'useCallback') return originOf(first);
    // `useMemo` gives what its first argument returns, any other call what its callee returns.
    return resultOf(originOf(first && calledName(path.node) === 'useMemo' ? first : path.get('callee')));
  }

  return originOf;
}
