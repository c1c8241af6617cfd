/**
 * English texts for starting the app, switching sites, updates and links. The keys of
 * `tqAppBuildTime` also form the type that `buildTimeText` and `plainEnglishText` accept, so
 * renaming one breaks their callers at compile time. `plainEnglishText` falls back to this
 * namespace: while the build sets no text of its own, 'restartButton' gives 'Restart', whatever
 * the language. These texts serve crash and restart alerts, so they have to read complete without
 * values filled in. The space after 'Failed to open Link:' separates it from what follows, and
 * `\n` in the cache warning starts a new line.
 */
export const start = {
  tqAppBuildTime: {
    crashAlertTitle: 'Unexpected Error',
    crashAlertText:
      'You have encountered a critical error that could crash your app. You may need to close the app and start again.',
    crashAlertConfirmButton: 'Restart App',
    crashAlertCancelButton: 'Cancel',
    iosPermissionsNSFaceIDUsageDescription: 'Face ID is used for protecting access to your App.</string>',
    iosPermissionsNSLocationAlwaysUsageDescription:
      'This app would like to access your location to post geo-tags in your activity. Your geo-tags will not be shared without your permission.</string>',
    iosPermissionsNSLocationWhenInUseUsageDescription:
      'This app would like to access your location to post geo-tags in your activity. Your geo-tags will not be shared without your permission.</string>',
    iosPermissionsNSMicrophoneUsageDescription:
      'This app would like to use your microphone to record audio for your video. Your audio will only be used in your video and not for any other purpose.</string>',
    iosPermissionsNSPhotoLibraryAddUsageDescription:
      'This app would like to save photos to your photo gallery</string>',
    iosPermissionsNSPhotoLibraryUsageDescription:
      'This app would like to access your photo gallery to upload a photo in your post. Your photos will not be shared without your permission.</string>',
    iosPermissionsNSCameraUsageDescription:
      'This app would like to access your camera to upload a photo in your post. Your photos will not be shared without your permission.',
    splashscreenServerError: 'We have experienced an issue. Please try again later.',
    restartApp: 'Restart App',
    restartAppDesc: 'Restart your app to view the updated layout changes',
    restartButton: 'Restart',
    appInitializationErrroHeading: 'Error Loading',
    appInitializationErrroMessage: 'There was an error while loading the data. Please try again',
    appInitializationErrroTroubleshootMessage:
      'There was an error while loading the App. Troubleshoot this issue by clearing the app cache',
    devAppInitializationErrroHeading: 'Developer Info',
    devAppInitializationErrroMessage: 'There was an error while loading the data. Please try again',
    devAppInitializationErrroButtonText: 'View Info',
    appInitializationErrroButtonText: 'Retry',
    resetAppCacheTitle: 'Reset App Cache',
    resetAppCacheButton: 'Reset Cache',
    resetAppCacheMessage: 'Warning!\nApp local cache will be deleted, including authorization state.',
    yes: 'Yes',
    no: 'No',
  },
  offlineToast: {
    noInternet: 'No Internet Connection',
    backOnline: 'Back online',
  },
  errors: {
    appOffline: 'App is offline',
    problemWithInitialisation: 'The App have problems with initialization, please reinstall it',
    noData: "Can't get data from server, please check your Internet or try the App later",
  },
  sites: {
    title: 'Select Site',
    changeSiteAlertTitle: 'Switch Site',
    continue: 'Continue',
    switch: 'Switch',
    changeSiteAlertMessage: 'Are you sure you want to switch to {{siteName}}?',
  },
  developer: {
    connected_sites: 'Connected Sites',
    switch_connection: 'Switch Connection',
    primary_site: 'PRIMARY',
    secondary_site: 'SECONDARY',
  },
  versionControl: {
    title: 'New Version Available',
    message: 'To keep using the app, please update it to the latest version.',
    buttonLabel: 'Update',
  },
  linking: {
    failedMessage: 'Failed to open Link: ',
    loggedInTitle: 'You Are Logged In',
    loggedInMessage: 'This link is for a new account. To use it, log out first and open it again.',
  },
};
