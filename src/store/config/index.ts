/** The site's and the build's configuration, and its selectors. */
export * from './appSettings';
export * from './buildConfig';
export * from './BuildConfigContext';
export * from './config';
export * from './defaultAppConfig';
export * from './features';
export * from './images';
export * from './platformKeys';
export * from './plainHttp';
export * from './selectors';
export * from './settings';
export * from './settingsChange';
export * from './withSettings';
