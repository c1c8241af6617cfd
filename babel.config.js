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

// A browser runs worklets as they are: it needs neither their source as text nor the phones' branches.
const workletsForWeb = [
  'react-native-worklets/plugin',
  { omitNativeOnlyData: true, substituteWebPlatformChecks: true },
];

module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === 'web');
  return {
    presets: [['babel-preset-expo', { reanimated: !isWeb }]],
    plugins: isWeb ? [keepGlobalFree, workletsForWeb] : [keepGlobalFree],
    env: { test: { plugins: [importForJest] } },
  };
};
