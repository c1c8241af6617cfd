// Writes what is left of src/api/records at run time: fieldKinds.json says what each type's fields may hold, by which
// the app reads the site's JSON, and recordTypes.ts lets rows name the types. `--check` only tells whether a change of
// the types was left out.
import { readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { parseSync, types, type ParseResult } from '@babel/core';

const folder = 'src/api/records';

const parse = (name: string): ParseResult =>
  parseSync(readFileSync(join(folder, name), 'utf8'), {
    configFile: false,
    babelrc: false,
    parserOpts: { plugins: ['typescript'] },
  })!;

const declared = new Map<string, types.TSInterfaceDeclaration | types.TSTypeAliasDeclaration>();
const exported: string[] = [];
for (const statement of readdirSync(folder).flatMap((name) => parse(name).program.body)) {
  const isExported = types.isExportNamedDeclaration(statement);
  const declaration = isExported ? statement.declaration : statement;
  if (!types.isTSInterfaceDeclaration(declaration) && !types.isTSTypeAliasDeclaration(declaration)) continue;
  const { name } = declaration.id;
  if (declared.has(name)) throw new Error(`Two types are called ${name}.`);
  declared.set(name, declaration);
  if (isExported) exported.push(name);
}

/** As src/api/tidyJson.ts reads them: "text", "null", "Forum", "Forum[]" … */
type Kinds = string[];
const ownFields = new Map<string, Map<string, Kinds>>();
const bases = new Map<string, Kinds>();

const textOf = (name: types.Node) => (types.isStringLiteral(name) ? name.value : (name as types.Identifier).name);

/** A type without a name is called after its place, where there may be several. */
function define(name: string, fields: [string, types.Node | null | undefined][]): Kinds {
  const own = ownFields.get(name) ?? new Map<string, Kinds>();
  ownFields.set(name, own);
  for (const [field, type] of fields) {
    own.set(field, [...(own.get(field) ?? []), ...kindsOf(type, `${name}.${field}`)]);
  }
  return [name];
}

const fieldsIn = (members: types.TSTypeElement[]) =>
  members
    .filter((member) => types.isTSPropertySignature(member))
    .map(
      ({ key, typeAnnotation }) => [textOf(key), typeAnnotation?.typeAnnotation] as [string, types.Node | undefined],
    );

/** A type that is indexed by numbers may be a list. */
const entriesIn = (member: types.TSTypeElement, place: string) => {
  if (!types.isTSIndexSignature(member)) return [];
  const key = member.parameters[0]?.typeAnnotation;
  const isByNumber = types.isTSTypeAnnotation(key) && types.isTSNumberKeyword(key.typeAnnotation);
  return isByNumber ? kindsOf(member.typeAnnotation?.typeAnnotation, place).map((kind) => `${kind}[]`) : [];
};

function kindsOf(type: types.Node | null | undefined, place: string): Kinds {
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
      return ['object'];
    case 'TSTypeLiteral':
      return [...define(place, fieldsIn(type.members)), ...type.members.flatMap((member) => entriesIn(member, place))];
    // The empty list, which PHP sends for an empty record too.
    case 'TSTupleType':
      return ['any[]'];
    case 'TSArrayType':
      return kindsOf(type.elementType, place).map((kind) => `${kind}[]`);
    case 'TSUnionType':
    case 'TSIntersectionType':
      return type.types.flatMap((part) => kindsOf(part, place));
    case 'TSParenthesizedType':
    case 'TSTypeOperator':
      return kindsOf(type.typeAnnotation, place);
    case 'TSLiteralType':
      return types.isNumericLiteral(type.literal)
        ? ['number']
        : types.isBooleanLiteral(type.literal)
          ? ['flag']
          : ['text'];
    case 'TSTypeReference': {
      const name = textOf(type.typeName);
      const [inner, entries] = type.typeParameters?.params ?? [];
      if (name === 'Record') return define(place, [['*', entries]]);
      // It may come as a text, but is the same number.
      if (name === 'Id') return ['number'];
      // As in Partial<…>.
      if (inner) return kindsOf(inner, place);
      const declaration = declared.get(name);
      return types.isTSTypeAliasDeclaration(declaration)
        ? kindsOf(declaration.typeAnnotation, name)
        : [declaration ? name : 'any'];
    }
    default:
      return ['any'];
  }
}

for (const [name, declaration] of declared) {
  if (types.isTSTypeAliasDeclaration(declaration)) {
    // Rows may name it, whatever it stands for.
    const kinds = kindsOf(declaration.typeAnnotation, name);
    if (!kinds.includes(name) && kinds.some((kind) => /^[A-Z]/.test(kind))) bases.set(name, kinds);
  } else {
    define(name, fieldsIn(declaration.body.body));
    const extended = (declaration.extends ?? []).flatMap(({ expression, typeParameters }) =>
      kindsOf(typeParameters?.params[0] ?? types.tsTypeReference(expression as types.Identifier), name),
    );
    bases.set(name, extended);
  }
}

const table: Record<string, Record<string, string>> = {};
for (const name of new Set([...ownFields.keys(), ...bases.keys()])) {
  const row: Record<string, string> = {};
  if (bases.get(name)?.length) row.is = bases.get(name)!.join(' ');
  for (const [field, kinds] of ownFields.get(name) ?? []) {
    // Some records spell their ids out as texts.
    const known = new Set(field === 'id' && kinds.includes('number') ? ['number'] : kinds);
    const words = [...known].sort().join(' ');
    if (!known.has('any') || field === '*') row[words] = row[words] ? `${row[words]} ${field}` : field;
  }
  table[name] = row;
}

const named = exported.filter((name) => table[name]).sort();
const files = {
  'src/api/fieldKinds.json': `${JSON.stringify(table, null, 2)}\n`,
  'src/api/recordTypes.ts': `// Written by scripts/fieldKinds.ts.
import type * as records from './records';

/** The types of the site's records by their names, which is how rows refer to them. */
export interface RecordTypes {
${named.map((name) => `  ${name}: records.${name};\n`).join('')}}
`,
};
for (const [file, content] of Object.entries(files)) {
  if (!process.argv.includes('--check')) writeFileSync(file, content);
  else if (readFileSync(file, 'utf8') !== content) {
    console.error(`The types in ${folder} have changed. Run: npx node scripts/fieldKinds.ts`);
    process.exitCode = 1;
  }
}
