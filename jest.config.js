/** @type {import('jest').Config} */
module.exports = {
  projects: ['ios', 'android'].map((os) => ({
    displayName: os,
    preset: `jest-expo/${os}`,
    setupFiles: ['<rootDir>/jest.setup.js'],
    setupFilesAfterEnv: ['<rootDir>/jest.timeouts.js'],
    testMatch: [`<rootDir>/{src,site,build}/**/*.${process.env.BENCH ? 'bench' : 'test'}.ts?(x)`],
    // ES modules, which jest can't require as they are.
    transformIgnorePatterns: require(`jest-expo/${os}/jest-preset`).transformIgnorePatterns.map((pattern) =>
      pattern.replace('(.pnpm|', '(.pnpm|@noble/|@shopify/|'),
    ),
    moduleNameMapper: {
      '^@/(.*)$': '<rootDir>/src/$1',
      '^build-config$': '<rootDir>/build/orvane.json',
      '^build-artwork/(.*)$': '<rootDir>/build/orvane/$1',
      // Its build for React Native is an ES module, which jest can't require.
      '^react-redux$': require.resolve('react-redux'),
    },
  })),
};
