const path = require('node:path');
const { getDefaultConfig } = require('expo/metro-config');

const { buildEditorPage } = require('./scripts/editorPage.js');

const config = getDefaultConfig(__dirname);
config.resolver.assetExts.push('wasm');

// The customer whose app is built, and the browser's stand-ins for libraries, or files of them, that suit only phones.
const customer = path.join(__dirname, 'build', `${process.env.CUSTOMER ?? 'orvane'}.json`);
const artwork = path.join(__dirname, 'build', require(customer).artwork.folder);
const inBrowser = {
  'react-native-webview': 'src/platform/webView/library.web.tsx',
  './utils/measureLayout': 'src/platform/listLayout/index.web.ts',
  '../InteractionManager': 'src/platform/animation/interactions.web.js',
};
const editorPage = buildEditorPage();
const htmlParser = path.join(__dirname, 'src/lib/htmlParser.js');
const isOurs = (file) => file.startsWith(path.join(__dirname, 'src'));

config.resolver.resolveRequest = (context, name, platform) => {
  if (name === 'build-config') return { type: 'sourceFile', filePath: customer };
  if (name.startsWith('build-artwork/')) {
    return context.resolveRequest(context, name.replace('build-artwork', artwork), platform);
  }
  // Only development builds run this check, but every build would carry its version parser.
  if (!context.dev && name.endsWith('/validate-worklets-version')) return { type: 'empty' };
  if (name === 'editor-page') return { type: 'sourceFile', filePath: editorPage };
  if (name === 'htmlparser2' && isOurs(context.originModulePath)) return { type: 'sourceFile', filePath: htmlParser };
  const standIn = platform === 'web' && inBrowser[name];
  return standIn
    ? { type: 'sourceFile', filePath: path.join(__dirname, standIn) }
    : context.resolveRequest(context, name, platform);
};

// A module runs when something of it is first used, not when it is imported. A bare `import './file'` still runs at
// once, unless the same file also imports names from it. src/app/entry.ts starts things that way.
const { getTransformOptions } = config.transformer;
config.transformer.getTransformOptions = async (...args) => {
  const options = await getTransformOptions(...args);
  return { ...options, transform: { ...options.transform, inlineRequires: true } };
};

// The start file names every file that is loaded later, most of them for several screens. The 32 or 48 random digits of
// each name don't compress, so they made up a twentieth of it; 8 tell a new file from an old one just as well.
const { customSerializer } = config.serializer;
const shorten = (text) => text.replace(/(?:-[0-9a-f]{16})?-([0-9a-f]{8})[0-9a-f]{24}\.js/g, '-$1.js');
config.serializer.customSerializer = async (entry, preModules, graph, options) => {
  const built = await customSerializer(entry, preModules, graph, options);
  if (graph.transformOptions.platform !== 'web' || !built.artifacts) return built;
  const artifacts = built.artifacts.map((file) => ({
    ...file,
    filename: shorten(file.filename),
    source: shorten(file.source),
    metadata: JSON.parse(shorten(JSON.stringify(file.metadata))),
  }));
  return { ...built, artifacts };
};

module.exports = config;
