// The only time limits of the unit tests. They end a test that hangs; a busy machine must never reach them.
jest.setTimeout(120_000);
// The library's own entry would load React Native into every test file.
require('@testing-library/react-native/dist/config').configure({ asyncUtilTimeout: 20_000 });
