import { PixelRatio } from 'react-native';
import { http } from '@/api';
import { cacheDirectory, writeFile } from '@/platform/files';
import { registerFont } from '@/platform/fonts';
import { select } from '@/platform/os';
import { buildConfig } from '@/store/config';
import { isEqual } from '@/lib/equality';
import { getStoredJsonItem, AppStorage, saveStoredJsonItem } from '@/store/persistence/storage';
import { chooseFace, type FontFile } from './fontFaces';
import { decodeBase64, lineHeightOf } from './fontFile';
import { defaultFamilyCheck, type FontWeight, type Typography, type TypographySlot } from './typography';

type FontsByFamily = Record<string, FontFile[]>;
type SlotRecords = Partial<Record<Typography, TypographySlot>>;

/** The part of the site's settings that names its fonts. */
export interface FontSettings {
  branding?: { styles?: { typography?: SlotRecords }; fonts?: FontsByFamily };
}

export interface FontStyle {
  fontFamily?: string;
  fontWeight?: FontWeight;
}
type FontLookup = (family: string, options?: { weight?: number | FontWeight }) => FontStyle;

/** Drawn at this size, the letter "g" of a font that needs no adjustment is this high. */
const MEASURED_SIZE = 30;
const REFERENCE_HEIGHT = 36;
const FONT_SERVER_PATIENCE = 30_000;

const plainLookup: FontLookup = (family, { weight } = {}) => ({
  fontFamily: defaultFamilyCheck(family),
  ...(weight === undefined ? {} : { fontWeight: String(weight) as FontWeight }),
});

/** The name comes from the site, so only plain characters of it get into the path. */
const pathOf = (name: string) =>
  `${cacheDirectory}fonts/${name.replace(/[^\w-]/g, (character) => `-${character.charCodeAt(0)}`)}.ttf`;

const listeners = new Set<() => void>();

const ignoreFailure = (work: Promise<unknown>) => work.catch(() => {});

/** Loads the fonts that the site brands the app with, and keeps them for later starts. */
export class FontManager {
  /** The data in Base64 of every font in use, by file name. */
  static fontData: Record<string, string> = {};

  /** What a line of each kind of text needs beyond the height that was designed for the phone's own font. */
  static fontHeaderHeightAdjustments: Record<Typography, number> = {
    appHeaderTitle: 0,
    bodyText: 0,
    appHeadings: 0,
    appTabBar: 0,
    appMenus: 0,
  };

  /** The registered font that draws a family in a weight. */
  static createFontStyles: FontLookup = plainLookup;

  /** Counts the changes of the fonts in use and of their heights: styles made before the last one are out of date. */
  static edition = 0;

  /** Calls at each new edition, since a kept app opens before its fonts are loaded. Returns what ends it. */
  static onNewEdition = (listener: () => void): (() => void) => {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  };

  /** A fixed height that holds one line of text, made to fit the loaded font. */
  static applyFontHeightAdjustment(size: number, typography: string = 'appHeaderTitle', factor = 1): number {
    const adjustments: Record<string, number> = FontManager.fontHeaderHeightAdjustments;
    return size + (adjustments[typography] ?? 0) * factor;
  }

  private lineHeights = new Map<string, number>();

  storageKey = `${select({ ios: buildConfig.bundleid, android: buildConfig.package_name })}:fontdata`;

  /**
   * Gives the settings back once their fonts can be used. A family that can't be had becomes "Default" in them, and the
   * app starts in the phone's own font.
   */
  async loadFonts<Settings extends FontSettings>(settings: Settings): Promise<Settings> {
    const { styles, fonts } = settings.branding ?? {};
    if (!styles || !fonts) return settings;

    const typography = styles.typography ?? {};
    const fontsInUse: FontsByFamily = {};
    for (const slot of Object.values(typography)) {
      const files = slot && fonts[slot.family];
      if (files?.length) fontsInUse[slot.family] = files;
    }

    const files = Object.values(fontsInUse).flat();
    const kept = await this.retrieveFontData();
    const loaded = await Promise.all(files.map((file) => this.load(file, kept)));
    FontManager.fontData = Object.fromEntries(loaded.filter((font) => font !== undefined));

    const names = Object.keys(FontManager.fontData);
    const loadedFonts = Object.fromEntries(
      Object.entries(fontsInUse).filter(([, faces]) => faces.every(({ name }) => this.isFontLoaded(name, names))),
    );
    styles.typography = Object.fromEntries(
      Object.entries(typography).map(([name, slot]) => [
        name,
        slot && !loadedFonts[slot.family] ? { ...slot, family: 'Default' } : slot,
      ]),
    );
    const heights = FontManager.fontHeaderHeightAdjustments;
    this.fontRegistry(loadedFonts);
    this.setFontHeightAdjustments(typography, loadedFonts);
    if (names.length || !isEqual(heights, FontManager.fontHeaderHeightAdjustments)) {
      FontManager.edition += 1;
      listeners.forEach((listener) => listener());
    }
    if (!isEqual(kept, FontManager.fontData)) await this.cacheFontData(FontManager.fontData);
    return settings;
  }

  /** The name and data of a font that texts can now be drawn in, or nothing where it can't be had. */
  private async load(file: FontFile, kept: Record<string, string>): Promise<[string, string] | undefined> {
    const { name } = file;
    const known = kept[name];
    if (known && (await this.register(name, known))) return [name, known];
    const data = await download(file);
    return data && (await this.register(name, data)) ? [name, data] : undefined;
  }

  /** False for what is no font: a site may have answered with a page in its place. */
  private async register(name: string, data: string): Promise<boolean> {
    try {
      const font = decodeBase64(data);
      this.lineHeights.set(name, lineHeightOf(font));
      const path = pathOf(name);
      await writeFile(path, font);
      await registerFont(name, path);
      return true;
    } catch {
      return false;
    }
  }

  isFontLoaded(name: string, names: string[]): boolean {
    return names.includes(name);
  }

  async retrieveFontData(): Promise<Record<string, string>> {
    return getStoredJsonItem<Record<string, string>>(this.storageKey).catch(() => ({}));
  }

  async cacheFontData(data: Record<string, string>): Promise<void> {
    await ignoreFailure(saveStoredJsonItem(this.storageKey, data));
  }

  async removeFontData(): Promise<void> {
    await ignoreFailure(AppStorage.removeItem(this.storageKey));
  }

  fontRegistry(fonts: FontsByFamily): void {
    FontManager.createFontStyles = (family, options = {}) => {
      const files = fonts[family];
      if (!files) return plainLookup(family, options);
      return { ...plainLookup(family, options), fontFamily: chooseFace(files, Number(options.weight ?? 400)).name };
    };
  }

  setFontHeightAdjustments(typography: SlotRecords, fonts: FontsByFamily): void {
    const systemScale = PixelRatio.getFontScale();
    const adjustments = { ...FontManager.fontHeaderHeightAdjustments };
    for (const [name, slot] of Object.entries(typography)) {
      if (typeof slot?.scale !== 'number') continue;
      const lineHeight = this.lineHeights.get(fonts[slot.family]?.[0]?.name ?? '');
      const height = lineHeight === undefined ? REFERENCE_HEIGHT : lineHeight * MEASURED_SIZE;
      const share = name === 'appHeaderTitle' ? 1 : 0.3;
      adjustments[name as Typography] = ((systemScale * slot.scale * height) / 100 - REFERENCE_HEIGHT) * share;
    }
    FontManager.fontHeaderHeightAdjustments = adjustments;
  }
}

const download = async ({ base64 }: FontFile): Promise<string | undefined> => {
  try {
    const { data } = await http.get<string>(base64, { responseType: 'text', timeout: FONT_SERVER_PATIENCE });
    return data.trim();
  } catch {
    return undefined;
  }
};
