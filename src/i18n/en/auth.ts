/**
 * English texts for linking accounts, signing up and switching users. Names in double braces have
 * to match the values passed, as a placeholder without a value stays visible in the text.
 */
export const auth = {
  login: {
    linkPageTitle: 'Link your {{service}} account to your site account.',
    linkPageDesc:
      'We found a matching site account registered to {{email}}. Log in to your site account to link both accounts. (You will only have to do this once).',
  },
  signup: {
    validationFieldRequired: '{{value}} is required',
    validationShouldBeNumber: '{{value}} should be a number',
  },
  viewAs: {
    switch: 'Switching user! Please wait while the app resets...',
  },
};
