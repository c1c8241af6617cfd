export const purchases = {
  inAppPurchases: {
    endsByItself: 'Dieses Abo verlängert sich nicht. Es endet mit seiner Laufzeit.',
  },
};
