/**
 * English labels for the device token and the development session in the settings.
 */
export const settings = {
  settings: {
    deviceTokenTitle: 'Device Token',
    development_session: 'Development Session',
  },
};
