// The only time limits of the unit tests. They end a test that hangs; a busy machine must never reach them,
// also with a cold cache, where a screen that loads late is compiled while a test waits for it.
jest.setTimeout(300_000);
// The library's own entry would load React Native into every test file.
require('@testing-library/react-native/dist/config').configure({ asyncUtilTimeout: 60_000 });

// Timers that the app leaves behind would keep jest's worker alive, and fire in a test file that has ended.
const timers = [];
for (const name of ['setTimeout', 'setInterval']) {
  globalThis[name] = new Proxy(globalThis[name], {
    apply: (start, self, args) => {
      const timer = Reflect.apply(start, self, args);
      timers.push(timer);
      return timer;
    },
  });
}
afterAll(() => {
  jest.useRealTimers();
  for (const timer of timers) clearTimeout(timer);
});
