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

// While one develops, animated functions reach for the global object, also where `global` is the style sheet.
const keepGlobalFree = () => {
  const rename = ({ scope }) => {
    if (scope.hasOwnBinding('global')) scope.rename('global');
  };
  return {
    visitor: {
      Program(path) {
        if (path.hub.file.code.includes('react-native-reanimated')) path.traverse({ Scopable: rename });
      },
    },
  };
};

module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    plugins: [keepGlobalFree],
    env: { test: { plugins: [importForJest] } },
  };
};
