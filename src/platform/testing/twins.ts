// oxlint-disable typescript/consistent-type-imports -- whole modules are compared, nothing is imported

/** Fails to compile where a stand-in doesn't offer what the phone's own file does. */
type Twins<Phone, StandIns extends Phone[]> = StandIns;

export type All = [
  Twins<typeof import('../alert'), [typeof import('../alert/index.web')]>,
  Twins<typeof import('../analytics'), [typeof import('../analytics/index.web')]>,
  Twins<typeof import('../animation'), [typeof import('../animation/index.web')]>,
  Twins<typeof import('../appState'), [typeof import('../appState/index.fake')]>,
  Twins<
    typeof import('../audioQueue'),
    [typeof import('../audioQueue/index.web'), typeof import('../audioQueue/index.fake')]
  >,
  Twins<typeof import('../backButton'), [typeof import('../backButton/index.web')]>,
  Twins<typeof import('../biometrics'), [typeof import('../biometrics/index.web')]>,
  Twins<typeof import('../bundles'), [typeof import('../bundles/index.web')]>,
  Twins<typeof import('../clipboard'), [typeof import('../clipboard/index.fake')]>,
  Twins<typeof import('../cookies'), [typeof import('../cookies/index.web'), typeof import('../cookies/index.fake')]>,
  Twins<typeof import('../crash'), [typeof import('../crash/index.web')]>,
  Twins<
    typeof import('../database'),
    [typeof import('../database/index.web'), typeof import('../database/index.fake')]
  >,
  Twins<typeof import('../device'), [typeof import('../device/index.web'), typeof import('../device/index.fake')]>,
  Twins<
    typeof import('../exceptions'),
    [typeof import('../exceptions/index.web'), typeof import('../exceptions/index.fake')]
  >,
  Twins<typeof import('../files'), [typeof import('../files/index.web'), typeof import('../files/index.fake')]>,
  Twins<typeof import('../fileViewer'), [typeof import('../fileViewer/index.web')]>,
  Twins<typeof import('../fonts'), [typeof import('../fonts/index.web'), typeof import('../fonts/index.fake')]>,
  Twins<typeof import('../keptPlace'), [typeof import('../keptPlace/index.web')]>,
  Twins<typeof import('../images'), [typeof import('../images/index.fake')]>,
  Twins<typeof import('../keyboard/watch'), [typeof import('../keyboard/watch.web')]>,
  Twins<
    typeof import('../layoutDirection'),
    [typeof import('../layoutDirection/index.web'), typeof import('../layoutDirection/index.fake')]
  >,
  Twins<typeof import('../links'), [typeof import('../links/index.web')]>,
  Twins<typeof import('../localNotifications'), [typeof import('../localNotifications/index.web')]>,
  Twins<typeof import('../modalWindow'), [typeof import('../modalWindow/index.web')]>,
  Twins<typeof import('../network'), [typeof import('../network/index.web'), typeof import('../network/index.fake')]>,
  Twins<typeof import('../os'), [typeof import('../os/index.web')]>,
  Twins<typeof import('../permissions'), [typeof import('../permissions/index.web')]>,
  Twins<typeof import('../purchases'), [typeof import('../purchases/index.web')]>,
  Twins<typeof import('../push'), [typeof import('../push/index.web')]>,
  Twins<typeof import('../screen'), [typeof import('../screen/index.web')]>,
  Twins<typeof import('../screenReader'), [typeof import('../screenReader/index.web')]>,
  Twins<typeof import('../shake'), [typeof import('../shake/index.web')]>,
  Twins<typeof import('../share'), [typeof import('../share/index.web')]>,
  Twins<typeof import('../sideScroll'), [typeof import('../sideScroll/index.web')]>,
  Twins<typeof import('../siteAddress'), [typeof import('../siteAddress/index.web')]>,
  Twins<typeof import('../socialLogin'), [typeof import('../socialLogin/index.web')]>,
  Twins<typeof import('../storage'), [typeof import('../storage/index.web'), typeof import('../storage/index.fake')]>,
  Twins<typeof import('../supportChat'), [typeof import('../supportChat/index.web')]>,
  Twins<typeof import('../toast'), [typeof import('../toast/index.web')]>,
  Twins<
    typeof import('../transfer'),
    [typeof import('../transfer/index.web'), typeof import('../transfer/index.fake')]
  >,
  Twins<typeof import('../video'), [typeof import('../video/index.web'), typeof import('../video/index.fake')]>,
  Twins<
    typeof import('../videoFrame'),
    [typeof import('../videoFrame/index.web'), typeof import('../videoFrame/index.fake')]
  >,
  Twins<typeof import('../zip'), [typeof import('../zip/index.web')]>,
];
