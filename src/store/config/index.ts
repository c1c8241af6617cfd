/** What the app knows of its site and its build, and how all rooms read it. */
export * from './appSettings';
export * from './buildConfig';
export * from './BuildConfigContext';
export * from './config';
export * from './defaultAppConfig';
export * from './features';
export * from './images';
export * from './platformKeys';
export * from './selectors';
export * from './settings';
export * from './settingsChange';
export * from './withSettings';
