// Stands in the browser for a file of the stack's, which would bring along, and run, all that react-native-web has.
export { default as InteractionManager } from 'react-native-web/dist/exports/InteractionManager';
