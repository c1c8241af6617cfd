const { createTransformer } = require(require.resolve('babel-jest', { paths: [require.resolve('jest-expo')] }));

// Compiling React Native and its libraries takes half a minute a phone, and babel-jest does it again whenever any of
// jest's settings differs. Its output depends on Babel's settings alone, which stay in the cache key.
exports.createTransformer = (babelOptions) => {
  const babel = createTransformer(babelOptions);
  return {
    canInstrument: babel.canInstrument,
    process: babel.process,
    getCacheKey: (source, path, options) => babel.getCacheKey(source, path, { ...options, configString: '' }),
  };
};
