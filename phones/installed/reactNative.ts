import { globSync, readFileSync } from 'node:fs';
import { createRequire } from 'node:module';
import { readCppMembers } from './cpp.ts';
import type { Members, Os } from './members.ts';

interface Type {
  type: string;
  typeAnnotation?: Type;
  returnTypeAnnotation?: Type;
}
interface Schema {
  modules: Record<
    string,
    {
      type: 'NativeModule' | 'Component';
      moduleName: string;
      spec: { methods: { name: string; typeAnnotation: Type }[] };
      components: Record<string, { excludedPlatforms?: string[] }>;
    }
  >;
}
interface Parser {
  parseFile: (file: string) => Schema;
}
interface Library {
  jsSrcsDir: string;
}

const load = createRequire(import.meta.url);
const parsers: Record<string, Parser> = {
  js: new (load('@react-native/codegen/lib/parsers/flow/parser').FlowParser)(),
  ts: new (load('@react-native/codegen/lib/parsers/typescript/parser').TypeScriptParser)(),
};

/**
 * The interface of native modules and views is written down once, in JavaScript. From that React Native's build
 * generates the native side of it, and so does this.
 */
function readSpecs(folder: string) {
  const { codegenConfig } = JSON.parse(readFileSync(`${folder}/package.json`, 'utf8'));
  const libraries: Library[] = codegenConfig?.libraries ?? (codegenConfig ? [codegenConfig] : []);
  const files = libraries.flatMap(({ jsSrcsDir }) =>
    globSync(`${folder}/${jsSrcsDir}/**/{Native*,*NativeComponent*}.{js,ts,tsx}`),
  );
  return files
    .filter((file) => !/\.d\.ts$|\.web\.|__/.test(file))
    .flatMap((file) => Object.entries(parsers[file.endsWith('.js') ? 'js' : 'ts']!.parseFile(file).modules));
}

/** The text of a package's native code for one phone. */
function readNativeCode(folder: string, os: Os) {
  const endings = os === 'ios' ? 'h,m,mm,swift' : 'java,kt';
  const files = globSync(`**/*.{${endings},cpp}`, { cwd: folder, exclude: ['node_modules', '**/FBReactNativeSpec'] });
  return files.map((file) => readFileSync(`${folder}/${file}`, 'utf8')).join('\n');
}

/**
 * React Native's components turn some of a view's props into others, such as `aria-label` into `accessibilityLabel`.
 * These are the ones that no native code reads, where a component passes them on instead.
 */
function readUnread(os: Os) {
  const folder = 'node_modules/react-native';
  const config = readFileSync(`${folder}/Libraries/NativeComponent/BaseViewConfig.${os}.js`, 'utf8');
  const props = [...config.matchAll(/^  '?([\w-]+)'?: true,/gm)].map(([, name = '']) => name);
  const code = readNativeCode(folder, os);
  return new Set(props.filter((name) => !new RegExp(`["(]${name}[")]`).test(code)));
}

const kinds: Record<string, string> = {
  float: 'number',
  double: 'number',
  int: 'number',
  boolean: 'boolean',
  string: 'string',
  readablearray: 'array',
  readablemap: 'object',
};

/**
 * What Android's setters of React Native's own views cast each prop to: any other type ends the app. Left out are props
 * that one setter or another takes in several types, and colours.
 */
function readTypes(os: Os) {
  const types = new Map<string, string | undefined>();
  if (os === 'ios') return types;
  const cwd = 'node_modules/react-native/ReactAndroid/src/main/java/com/facebook/react';
  const constants = readFileSync(`${cwd}/uimanager/ViewProps.kt`, 'utf8').matchAll(/val (\w+): String = "(\w+)"/g);
  const names = new Map([...constants].map(([, constant, name]) => [`ViewProps.${constant}`, name!]));
  for (const file of globSync(['views/**/*Manager.*', 'uimanager/BaseViewManager.java'], { cwd })) {
    const setters = readFileSync(`${cwd}/${file}`, 'utf8').matchAll(/@ReactProp(?:Group)?\(([^)]*)\)[^(]*\(([^)]*)\)/g);
    for (const [, annotation = '', parameters = ''] of setters) {
      const [type = ''] =
        /\b(float|double|int|boolean|string|readable\w+)\b[^,]*,?\s*$/i.exec(parameters)?.slice(1) ?? [];
      const kind = annotation.includes('"Color"') ? undefined : kinds[type.toLowerCase()];
      for (const [name, quoted] of annotation.matchAll(/(?<!customType = )"(\w+)"|ViewProps\.\w+/g)) {
        const prop = quoted ?? names.get(name)!;
        types.set(prop, types.has(prop) && types.get(prop) !== kind ? undefined : kind);
      }
    }
  }
  return types;
}

const callable = ({ type, typeAnnotation, returnTypeAnnotation }: Type): 'promise' | 'function' =>
  type === 'NullableTypeAnnotation' && typeAnnotation
    ? callable(typeAnnotation)
    : returnTypeAnnotation?.type === 'PromiseTypeAnnotation'
      ? 'promise'
      : 'function';

/** All native modules and views of React Native and the libraries that are written for it. */
export function readReactNative(os: Os) {
  const platform = os === 'ios' ? 'iOS' : 'android';
  const modules = new Map<string, Members>();
  const drawnInCpp = 'node_modules/react-native/ReactCommon/react/renderer/components/**/*.{cpp,h}';
  const views = new Set(readCppMembers(drawnInCpp, /ComponentName\[\] = "(\w+)"/g).keys());
  const own = new Set(views);
  const { dependencies } = JSON.parse(readFileSync('package.json', 'utf8')) as { dependencies: Record<string, string> };
  for (const name of Object.keys(dependencies)) {
    const folder = `node_modules/${name}`;
    const specs = readSpecs(folder);
    if (specs.length === 0) continue;
    const code = readNativeCode(folder, os);
    for (const [specName, { type, moduleName, spec, components }] of specs) {
      if (type === 'Component') {
        for (const [view, { excludedPlatforms: without }] of Object.entries(components)) {
          if (!without?.includes(platform)) views.add(view);
          if (name === 'react-native') own.add(view);
        }
      } else if (new RegExp(`\\b${specName}(Cxx)?Spec\\b|@implementation RCT${moduleName}\\b`).test(code)) {
        const members = spec.methods.map(
          ({ name: method, typeAnnotation }) => [method, callable(typeAnnotation)] as const,
        );
        modules.set(moduleName, new Map([...(modules.get(moduleName) ?? []), ...members]));
      }
    }
  }
  return { modules, views, own, unread: readUnread(os), types: readTypes(os) };
}
