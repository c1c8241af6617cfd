/**
 * What the fake phone is like. The browser's address changes it for its tab, as in
 * "?biometrics=none&permissions=ask", a test through `playPhone`.
 */
const usual = {
  /** "on"; "none" without the hardware; "unused" with nothing enrolled; or the error that each prompt ends with. */
  biometrics: 'on',
  /** "granted" without a question, "ask", or "refused". */
  permissions: 'granted',
  /** The address of a link that starts the app. */
  link: '',
  /** The push message, as JSON, whose notification starts the app. */
  push: '',
  /** "on", or "none" on a phone that can't reach the messaging service and so is never registered with the site. */
  pushService: 'on',
  /** How many times as large as usual texts are: up to "2" on Android, and to about "3" on iPhones. */
  text: '1',
};

export type Traits = typeof usual;

const faked: Partial<Traits> = {};

export const setTraits = (traits: Partial<Traits>) => Object.assign(faked, traits);

export function resetTraits() {
  for (const name of Object.keys(faked)) delete faked[name as keyof Traits];
}

export const trait = (name: keyof Traits): string => faked[name] ?? usual[name];

/** Kept for the tab, as the app itself changes the address. */
function readAddress() {
  const address = new URLSearchParams(window.location.search);
  for (const name of Object.keys(usual) as (keyof Traits)[]) {
    const key = `fake-${name}`;
    const asked = address.get(name);
    if (asked !== null) sessionStorage.setItem(key, asked);
    const kept = sessionStorage.getItem(key);
    if (kept !== null) faked[name] = kept;
  }
}

if (typeof document !== 'undefined') readAddress();
