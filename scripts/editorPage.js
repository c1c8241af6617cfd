const { existsSync, readFileSync, writeFileSync } = require('node:fs');
const path = require('node:path');
const { buildSync } = require('esbuild');

const folder = path.join(__dirname, '..', 'src', 'content', 'editor', 'page');

/**
 * The rich-text editor runs in a web view, so the app needs its script as one text. Metro's configuration calls this,
 * which makes it a part of every build. Returns the file that holds the text.
 */
exports.buildEditorPage = () => {
  const { outputFiles } = buildSync({
    entryPoints: [path.join(folder, 'main.ts')],
    bundle: true,
    minify: true,
    write: false,
    target: ['safari15', 'chrome80'],
  });
  const file = path.join(folder, 'built.json');
  const content = JSON.stringify({ script: outputFiles[0].text });
  // Builds run side by side: none may find the file half written for no reason.
  if (!existsSync(file) || readFileSync(file, 'utf8') !== content) writeFileSync(file, content);
  return file;
};
