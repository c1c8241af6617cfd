// Writes src/api/fieldKinds.json: which kinds of values each field of the record types may hold. The app reads the
// site's JSON by it. `--check` only tells whether a change of the types was left out.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseSync, types, type ParseResult } from '@babel/core';
import type { Kind } from '../src/api/tidyJson.ts';

const file = 'src/api/fieldKinds.json';
const folder = 'src/api/records';

const parse = (name: string): ParseResult =>
  parseSync(readFileSync(join(folder, name), 'utf8'), {
    configFile: false,
    babelrc: false,
    parserOpts: { plugins: ['typescript'] },
  })!;
const trees = readdirSync(folder).map(parse);

const declared = new Map<string, types.Node>();
for (const tree of trees) {
  types.traverseFast(tree, (node) => {
    if (types.isTSInterfaceDeclaration(node)) declared.set(node.id.name, node);
    if (types.isTSTypeAliasDeclaration(node)) declared.set(node.id.name, node.typeAnnotation);
  });
}

const textOf = (name: types.Node) => (types.isStringLiteral(name) ? name.value : (name as types.Identifier).name);

function kindsOf(type: types.Node | null | undefined): (Kind | 'any')[] {
  switch (type?.type) {
    case 'TSStringKeyword':
    case 'TSTemplateLiteralType':
      return ['text'];
    case 'TSNumberKeyword':
      return ['number'];
    case 'TSBooleanKeyword':
      return ['flag'];
    case 'TSNullKeyword':
      return ['null'];
    case 'TSUndefinedKeyword':
      return [];
    case 'TSObjectKeyword':
    case 'TSTypeLiteral':
    case 'TSInterfaceDeclaration':
    case 'TSIntersectionType':
      return ['record'];
    case 'TSTupleType':
      return ['list'];
    case 'TSArrayType':
      return kindsOf(type.elementType).includes('number') ? ['list', 'numbers'] : ['list'];
    case 'TSUnionType':
      return type.types.flatMap(kindsOf);
    case 'TSParenthesizedType':
    case 'TSTypeOperator':
      return kindsOf(type.typeAnnotation);
    case 'TSLiteralType':
      return types.isNumericLiteral(type.literal)
        ? ['number']
        : types.isBooleanLiteral(type.literal)
          ? ['flag']
          : ['text'];
    case 'TSTypeReference': {
      const name = textOf(type.typeName);
      if (name === 'Record') return ['map'];
      // It may come as a text, but is the same number.
      if (name === 'Id') return ['number'];
      // As in Partial<…>.
      const [inner] = type.typeParameters?.params ?? [];
      return kindsOf(inner ?? declared.get(name));
    }
    default:
      return ['any'];
  }
}

const fields = new Map<string, Set<Kind | 'any'>>();
for (const tree of trees) {
  types.traverseFast(tree, (node) => {
    if (!types.isTSPropertySignature(node)) return;
    const name = textOf(node.key);
    fields.set(name, new Set([...(fields.get(name) ?? []), ...kindsOf(node.typeAnnotation?.typeAnnotation)]));
  });
}
// Some records spell their ids out as texts.
fields.get('id')!.delete('text');

const namesByKinds: Record<string, string[]> = {};
for (const [name, kinds] of [...fields].sort(([one], [other]) => (one < other ? -1 : 1))) {
  if (!kinds.has('any')) (namesByKinds[[...kinds].sort().join(' ')] ??= []).push(name);
}
const rows = Object.entries(namesByKinds).map(([kinds, names]) => [kinds, names.join(' ')]);
const json = `${JSON.stringify(Object.fromEntries(rows), null, 2)}\n`;

if (!process.argv.includes('--check')) writeFileSync(file, json);
else if (readFileSync(file, 'utf8') !== json) {
  console.error(`The types in ${folder} have changed. Run: npx node scripts/fieldKinds.ts`);
  process.exitCode = 1;
}
