// Jest runs modules as CommonJS, which knows no import(): there it is a require() that answers later.
const importForJest = ({ types, template }) => {
  const load = template.expression('Promise.resolve().then(() => require(FILE))');
  return {
    visitor: {
      CallExpression(path) {
        if (types.isImport(path.node.callee)) path.replaceWith(load({ FILE: path.node.arguments[0] }));
      },
    },
  };
};

module.exports = (api) => {
  api.cache(true);
  return { presets: ['babel-preset-expo'], env: { test: { plugins: [importForJest] } } };
};
