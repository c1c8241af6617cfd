/**
 * Builds one flat set of colours from a few shared shades, so changing a shade here changes each
 * entry that uses it.
 */
const ground = '#111612';
const front = '#1b221c';
const raised = '#2a352c';
const green = '#6fcf97';
const bright = '#f1f5ef';
const text = '#dde5da';
const muted = '#a3b0a2';

/**
 * The prefix becomes part of each key, so "auth" gives authBgColor and "reg" gives regBgColor,
 * with equal values. Button text reuses the ground shade to stay dark on green.
 */
const form = (name: 'auth' | 'reg') => ({
  [`${name}BgColor`]: ground,
  [`${name}TextColor`]: bright,
  [`${name}FieldBgColor`]: raised,
  [`${name}FieldTextColor`]: text,
  [`${name}ButtonBgColor`]: green,
  [`${name}ButtonTextColor`]: ground,
});

/** The colours of an owner who wants light text on a dark ground. */
export const darkColors = {
  bodyBg: ground,
  bodyFrontBg: front,
  borderColor: '#333f35',
  primaryColor: green,
  highlightColor: green,
  linkColor: '#7cc4dd',
  headerBg: front,
  headerColor: bright,
  headerIconColor: green,
  bottomTabsBg: front,
  bottomTabsColor: muted,
  bottomTabsActiveColor: green,
  primaryButtonBg: green,
  primaryButtonColor: ground,
  secondaryButtonBg: raised,
  secondaryButtonColor: green,
  textColor: text,
  headingsColor: bright,
  descTextColor: muted,
  descLightTextColor: '#8e9b8d',
  androidStatusBgColor: front,
  labelBgColor: raised,
  labelTextColor: green,
  ...form('auth'),
  ...form('reg'),
};
