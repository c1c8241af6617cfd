// oxlint-disable typescript/consistent-type-imports -- whole modules are compared, nothing is imported

/** Fails to compile where a stand-in doesn't offer what the phone's own file does. */
type Twins<Phone, StandIns extends Phone[]> = StandIns;
type Small = typeof import('./small.played');

export type All = [
  Twins<typeof import('./alert'), [typeof import('./alert.web')]>,
  Twins<typeof import('./analytics'), [typeof import('./analytics.web')]>,
  Twins<typeof import('./appState'), [typeof import('./appState.played')]>,
  Twins<typeof import('./backButton'), [typeof import('./backButton.web')]>,
  Twins<typeof import('./biometrics'), [typeof import('./biometrics.web')]>,
  Twins<typeof import('./bundles'), [typeof import('./bundles.web')]>,
  Twins<typeof import('./clipboard'), [Small['clipboard']]>,
  Twins<typeof import('./cookies'), [typeof import('./cookies.web'), Small['cookies']]>,
  Twins<typeof import('./crash'), [typeof import('./crash.web')]>,
  Twins<typeof import('./database'), [typeof import('./database.web'), typeof import('./database.played')]>,
  Twins<typeof import('./device'), [typeof import('./device.web'), Small['device']]>,
  Twins<typeof import('./exceptions'), [typeof import('./exceptions.web'), typeof import('./exceptions.played')]>,
  Twins<typeof import('./files'), [typeof import('./files.web'), typeof import('./files.played')]>,
  Twins<typeof import('./fileViewer'), [typeof import('./fileViewer.web')]>,
  Twins<typeof import('./fonts'), [typeof import('./fonts.web'), Small['fonts']]>,
  Twins<typeof import('./images'), [Small['images']]>,
  Twins<typeof import('./layoutDirection'), [typeof import('./layoutDirection.web'), Small['layoutDirection']]>,
  Twins<typeof import('./links'), [typeof import('./links.web')]>,
  Twins<typeof import('./localNotifications'), [typeof import('./localNotifications.web')]>,
  Twins<typeof import('./modalWindow'), [typeof import('./modalWindow.web')]>,
  Twins<typeof import('./network'), [typeof import('./network.web'), typeof import('./network.played')]>,
  Twins<typeof import('./os'), [typeof import('./os.web')]>,
  Twins<typeof import('./permissions'), [typeof import('./permissions.web')]>,
  Twins<typeof import('./purchases'), [typeof import('./purchases.web')]>,
  Twins<typeof import('./push'), [typeof import('./push.web')]>,
  Twins<typeof import('./screen'), [typeof import('./screen.web')]>,
  Twins<typeof import('./shake'), [typeof import('./shake.web')]>,
  Twins<typeof import('./share'), [typeof import('./share.web')]>,
  Twins<typeof import('./sideScroll'), [typeof import('./sideScroll.web')]>,
  Twins<typeof import('./siteAddress'), [typeof import('./siteAddress.web')]>,
  Twins<typeof import('./socialLogin'), [typeof import('./socialLogin.web')]>,
  Twins<typeof import('./storage'), [typeof import('./storage.web'), typeof import('./storage.played')]>,
  Twins<typeof import('./supportChat'), [typeof import('./supportChat.web')]>,
  Twins<typeof import('./toast'), [typeof import('./toast.web')]>,
  Twins<typeof import('./transfer'), [typeof import('./transfer.web'), typeof import('./transfer.played')]>,
  Twins<typeof import('./zip'), [typeof import('./zip.web')]>,
];
