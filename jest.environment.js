const vm = require('node:vm');
const { createContext } = vm;

/**
 * The preset's environment on an ordinary global object. The usual one passes each use of `Object`, `Date` and the like
 * through several hooks, which takes a tenth of the tests' time.
 */
module.exports = class extends require('jest-expo/src/preset/nativeEnvironment') {
  constructor(...given) {
    vm.createContext = () => createContext(vm.constants.DONT_CONTEXTIFY);
    try {
      super(...given);
    } finally {
      vm.createContext = createContext;
    }
  }
};
