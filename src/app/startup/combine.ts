import { colord } from 'colord';
import type { AppSettings } from '@/api/records';
import type { AppConfig } from '@/store/config';
import { defaultAppConfig } from '@/store/config';
import { readOnDemand, staticTranslations, type TranslationTable } from '@/i18n';
import { getHostUrl } from '@/lib/urls';

/** What every build brings along, before the site has said anything. */
export const getStaticData = () => ({ config: defaultAppConfig, translations: staticTranslations });

const brandingImages = [
  'login_logo',
  'login_background_img',
  'register_background_img',
  'home_screen_logo',
  'drawer_background_img',
  'splash_screen_img',
] as const;

const hasHost = (value: unknown) => Boolean(getHostUrl(String(value)));

const only = (record: Record<string, any> | undefined, isValid: (value: any) => boolean) =>
  Object.fromEntries(Object.entries(record ?? {}).filter(([, value]) => isValid(value)));

const isColor = (value: unknown) => typeof value === 'string' && colord(value).isValid();
const isTypography = (value: any) => typeof value?.family === 'string';
/** In percent. Some sites leave it out, and no text would have a size. */
const withScale = (fonts: Record<string, any>) =>
  Object.fromEntries(Object.entries(fonts).map(([name, font]) => [name, { ...font, scale: font.scale ?? 100 }]));

/** The site's branding and language laid over the config; what it leaves out or garbles stays as it was. */
export const getCombinedConfig = (config: AppConfig, settings: AppSettings): AppConfig => {
  try {
    const branding = settings.branding ?? {};
    const { styles = {} } = branding;
    const images = brandingImages.filter((name) => hasHost(branding[name])).map((name) => [name, branding[name]]);
    const isAuthStyle = styles.authStyle === 'dark' || styles.authStyle === 'light';
    return {
      ...config,
      ...Object.fromEntries(images),
      language: settings.language || config.language,
      vimeo: settings.vimeo,
      splash_show_spinner: branding.splash_show_spinner === true,
      splash_spinner_color: branding.splash_spinner_color,
      styles: {
        ...config.styles,
        ...styles,
        fonts: branding.fonts,
        colors: { ...config.styles.colors, ...only(styles.colors, isColor) },
        typography: { ...config.styles.typography, ...withScale(only(styles.typography, isTypography)) },
        authStyle: isAuthStyle ? styles.authStyle : config.styles.authStyle,
      },
    };
  } catch {
    return config;
  }
};

/** The site's texts over the built-in ones, key by key. */
export const getCombinedTranslations = (
  builtIn: TranslationTable,
  languages: TranslationTable = {},
): TranslationTable => {
  try {
    const codes = new Set([...Object.keys(builtIn), ...Object.keys(languages)]);
    return readOnDemand(codes, (code) => ({ ...builtIn[code], ...languages[code] }));
  } catch {
    return builtIn;
  }
};
