/**
 * Picks engine, system and model out of a user agent with one pattern each. Without an engine or
 * system version the result is undefined, while an unknown model is just an empty string.
 */
export interface UserAgent {
  engineVersion: string;
  osVersion: string;
  model: string;
}

const engine = /Chrome\/([\d.]+)/;
const appleEngine = /AppleWebKit\/([\d.]+)/;
const system = /(?:Android|OS(?: X)?) (\d[\d._]*)/;
const device = /Android [^;)]*; (.+?)(?: Build\/|; wv|\) Apple)|\((iPad|iPhone|Macintosh);/;

/** What a phone's browser says of itself; nothing where the text isn't a phone's. */
export function parseUserAgent(text: string): UserAgent | undefined {
  const engineVersion = (engine.exec(text) ?? appleEngine.exec(text))?.[1];
  // iOS writes 17_4_1 where Android writes dots.
  const osVersion = system.exec(text)?.[1]?.replaceAll('_', '.');
  const [, androidModel, appleModel] = device.exec(text) ?? [];
  if (!engineVersion || !osVersion) return undefined;
  return { engineVersion, osVersion, model: androidModel ?? appleModel ?? '' };
}
