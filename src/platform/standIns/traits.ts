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
};

export type Traits = typeof usual;

const played: Partial<Traits> = {};

export const setTraits = (traits: Partial<Traits>) => Object.assign(played, traits);

export function resetTraits() {
  for (const name of Object.keys(played)) delete played[name as keyof Traits];
}

export const trait = (name: keyof Traits): string => played[name] ?? usual[name];

/** Kept for the tab, as the app itself changes the address. */
function readAddress() {
  const address = new URLSearchParams(window.location.search);
  for (const name of Object.keys(usual) as (keyof Traits)[]) {
    const key = `played-${name}`;
    const asked = address.get(name);
    if (asked !== null) sessionStorage.setItem(key, asked);
    const kept = sessionStorage.getItem(key);
    if (kept !== null) played[name] = kept;
  }
}

if (typeof document !== 'undefined') readAddress();
