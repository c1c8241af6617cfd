const vm = require('node:vm');
const { createContext } = vm;

/**
 * React Native's environment on an ordinary global object. The usual one passes each use of `Object`, `Date` and the
 * like through several hooks, which took a tenth of the tests' time.
 */
module.exports = class extends require('@react-native/jest-preset/jest/react-native-env') {
  constructor(...given) {
    vm.createContext = () => createContext(vm.constants.DONT_CONTEXTIFY);
    try {
      super(...given);
    } finally {
      vm.createContext = createContext;
    }
  }
};
