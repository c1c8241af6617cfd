/**
 * German texts for subscriptions that end by themselves and for payments the site hasn't confirmed
 * yet.
 */
export const purchases = {
  inAppPurchases: {
    endsByItself: 'Dieses Abo verlängert sich nicht. Es endet mit seiner Laufzeit.',
    paidByOther:
      'Ein anderes Mitglied hat das auf diesem Gerät schon bezahlt, aber die Website hat es noch nicht bestätigt. Das geschieht, sobald sich das Mitglied wieder anmeldet.',
  },
};
