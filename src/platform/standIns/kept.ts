const memory = new Map<string, string>();
const inBrowser = typeof document !== 'undefined';

/** What the fake phone itself remembers, as the store's purchases: a value by name that survives a reload. */
export function recall<T>(name: string, otherwise: T): T {
  const text = inBrowser ? localStorage.getItem(`phone-${name}`) : memory.get(name);
  return text ? (JSON.parse(text) as T) : otherwise;
}

export function keep(name: string, value: unknown) {
  const text = JSON.stringify(value);
  if (inBrowser) localStorage.setItem(`phone-${name}`, text);
  else memory.set(name, text);
}

export const forgetKept = () => memory.clear();
