const kind = process.env.BENCH ? 'bench' : 'test';
const sources = '\\.[jt]sx?$';

/** Tests whose outcome doesn't depend on the kind of phone. */
const sameOnBothPhones = ['site', 'build', 'src/api', 'src/i18n', 'src/lib'].map((folder) => `<rootDir>/${folder}/`);

const asPhone = (os) => {
  const preset = require(`jest-expo/${os}/jest-preset`);
  const [, babelOptions] = preset.transform[sources];
  // The phones' engine knows classes and much else, which would be compiled away for an older one.
  const caller = { ...babelOptions.caller, engine: 'hermes' };
  return {
    preset: `jest-expo/${os}`,
    testEnvironment: '<rootDir>/jest.environment.js',
    setupFiles: ['<rootDir>/jest.setup.js'],
    setupFilesAfterEnv: ['<rootDir>/jest.timeouts.js'],
    transform: { [sources]: ['<rootDir>/jest.transform.js', { ...babelOptions, caller }] },
    // ES modules, which jest can't require as they are.
    transformIgnorePatterns: preset.transformIgnorePatterns.map((pattern) =>
      pattern.replace('(.pnpm|', '(.pnpm|@noble/|stringify-entities|character-entities|@shopify/|'),
    ),
    moduleNameMapper: {
      '^@/(.*)$': '<rootDir>/src/$1',
      '^build-config$': '<rootDir>/build/orvane.json',
      '^build-artwork/(.*)$': '<rootDir>/build/orvane/$1',
      // Its build for React Native is an ES module, which jest can't require.
      '^react-redux$': require.resolve('react-redux'),
    },
  };
};

/** @type {import('jest').Config} */
module.exports = {
  // On a busy machine a worker with a large heap needs more than the usual half second to end.
  workerGracefulExitTimeout: 10_000,
  projects: [
    ...['ios', 'android'].map((os) => ({
      ...asPhone(os),
      displayName: os,
      testMatch: [`<rootDir>/src/**/*.${kind}.ts?(x)`],
      testPathIgnorePatterns: sameOnBothPhones,
    })),
    {
      // They run once. The client still needs React Native's XMLHttpRequest, so one phone's preset lends it.
      ...asPhone('ios'),
      displayName: 'node',
      testMatch: sameOnBothPhones.map((folder) => `${folder}**/*.${kind}.ts?(x)`),
    },
  ],
};
