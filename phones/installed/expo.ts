import { execFileSync } from 'node:child_process';
import { globSync, readFileSync } from 'node:fs';
import type { Members, Os } from './members.ts';

export interface ExpoModule {
  members: Members;
  classes: Map<string, Members>;
  /** By name, with their functions. The first one also goes without a name. */
  views: Map<string, Members>;
  /** What its views take and tell. */
  props: string[];
  events: string[];
}

interface Linked {
  projects?: { sourceDir: string }[];
  pods?: { podspecDir: string }[];
}

/** The native code of each package that Expo links into this phone's app. */
function readSources(os: Os) {
  const tool = 'node_modules/expo-modules-autolinking/bin/expo-modules-autolinking.js';
  const platform = os === 'ios' ? 'apple' : 'android';
  const output = execFileSync(process.execPath, [tool, 'resolve', '--platform', platform, '--json'], {
    encoding: 'utf8',
    maxBuffer: Infinity,
  });
  const { modules } = JSON.parse(output) as { modules: Linked[] };
  return modules.map(({ projects = [], pods = [] }) => {
    const folders = [...projects.map(({ sourceDir }) => `${sourceDir}/src/main`), ...pods.map((pod) => pod.podspecDir)];
    const files = folders.flatMap((cwd) =>
      globSync('**/*.{kt,swift}', { cwd, exclude: ['node_modules', 'android', '**/Tests', '**/Benchmarks'] }).map(
        (file) => readFileSync(`${cwd}/${file}`, 'utf8'),
      ),
    );
    return files.join('\n').replaceAll(/^\s*(\/\/|\*|\/\*).*$/gm, '');
  });
}

/** What stands between the next brace and the one that closes it. */
function blockFrom(text: string, at: number) {
  const start = text.indexOf('{', at) + 1;
  let end = start;
  for (let depth = 1; depth > 0 && end < text.length; end++) {
    if (text[end] === '{') depth++;
    else if (text[end] === '}') depth--;
  }
  return text.slice(start, end - 1);
}

const blocksAfter = (text: string, begin: RegExp) =>
  [...text.matchAll(begin)].map((match) => ({ match, block: blockFrom(text, match.index + match[0].length - 1) }));

/** Modules say what they have in either of two ways: `Function("name") { … }`, or `@JS` before the function itself. */
function readMembers(text: string): Members {
  const members: Members = new Map();
  for (const [, kind = '', name = ''] of text.matchAll(
    /\b(?:Static)?(AsyncFunction|Function|Property|Constant)(?:<[^(]*>)?\(\s*"(\w+)"/g,
  )) {
    members.set(name, kind === 'AsyncFunction' ? 'promise' : kind === 'Function' ? 'function' : 'value');
  }
  const marked = /@JS\b(\([^)]*\))?(?:\s*@[\w:]+(?:\([^)]*\))?)*\s*((?:[a-z]\w*\s+)*?)(func?|va[lr]|let)\s+(\w+)/g;
  for (const [, way = '', modifiers = '', kind = '', name = ''] of text.matchAll(marked)) {
    const isAsync = way.includes('concurrent') || modifiers.includes('suspend') || name.endsWith('Async');
    members.set(name, !kind.startsWith('fun') ? 'value' : isAsync ? 'promise' : 'function');
  }
  // These are gathered elsewhere.
  if (/\bConstants? ?(\{|\([a-z])/.test(text)) members.set('*', 'value');
  return members;
}

/** The name in JavaScript: a text where there is one, else that of the native class. */
const nameIn = (text: string) => /"(\w+)"/.exec(text)?.[1] ?? /\w+/.exec(text)?.[0] ?? '';

const quoted = (text: string, pattern: RegExp) => [
  ...new Set([...text.matchAll(pattern)].map(([, name = '']) => name)),
];

/** Every Expo module of this phone's app, read from the code that Gradle or Xcode would compile. */
export function readExpoModules(os: Os) {
  const found = new Map<string, ExpoModule>();
  for (const source of readSources(os)) {
    const valueOf = (constant: string) => new RegExp(`\\b${constant}\\b[^"\\n]*= "(\\w+)"`).exec(source)?.[1];
    const membersOfClass = (name: string) => {
      const [body] = blocksAfter(source, new RegExp(`\\bclass ${name}\\b[^{]*\\{`, 'g'));
      return readMembers(body?.block ?? '');
    };
    const annotated = blocksAfter(source, /@ExpoModule\(([^)]*)\)[^{]*\{/g).map(({ match, block }) => ({
      views: [],
      name: /"(\w+)"/.exec(match[1]!)?.[1] ?? '',
      members: readMembers(block),
      classes: quoted(match[1]!, /(\w+)(?:\.self|::class)/g).map((one) => [one, membersOfClass(one)] as const),
    }));
    const defined = blocksAfter(source, /\bModuleDefinition\s*\{/g).map(({ block }) => {
      const [, name, constant = ''] = /\bName\((?:"(\w+)"|(\w+))\)/.exec(block) ?? [];
      const classes = blocksAfter(block, /\bClass((?:<\w+>)?\([^{]*)\)\s*\{/g);
      const views = blocksAfter(block, /\bView(\([^{]*)\)\s*\{/g);
      const own = [...classes, ...views].reduce((rest, inner) => rest.replace(inner.block, ''), block);
      return {
        // A module may mix both ways.
        name: name ?? valueOf(constant) ?? annotated[0]?.name ?? '',
        members: readMembers(own),
        classes: classes.map(({ match, block: inner }) => {
          const one = nameIn(match[1]!);
          return [one, new Map([...membersOfClass(one), ...readMembers(inner)])] as const;
        }),
        views: views.map(({ match, block: inner }) => {
          const one = /\bName\("(\w+)"/.exec(inner)?.[1] ?? nameIn(match[1]!);
          return [one, readMembers(inner)] as const;
        }),
      };
    });
    const props = quoted(source, /\bProp(?:<[^(]*>)?\(\s*"(\w+)"/g);
    const events = quoted(source, /"(on[A-Z]\w*)"/g);
    for (const { name, members, classes, views } of [...annotated, ...defined]) {
      const before = found.get(name);
      found.set(name, {
        members: new Map([...(before?.members ?? []), ...members]),
        classes: new Map([...(before?.classes ?? []), ...classes]),
        views: new Map([...(before?.views ?? []), ...views]),
        props,
        events,
      });
    }
  }
  return found;
}
