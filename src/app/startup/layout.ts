import type { AppSettings } from '@/api/records';
import { plainEnglishText, t } from '@/i18n';
import { isLanguageRTL } from '@/lib/languages';
import { alert } from '@/platform/alert';
import { restartApp } from '@/platform/exceptions';
import { allowRtl, forceRtl, isRtl } from '@/platform/layoutDirection';
import { isAndroid } from '@/platform/os';
import { buildConfig } from '@/store/config';
import { getStoredJsonItem, saveStoredJsonItem } from '@/store/persistence/storage';

interface LangLayout {
  previousIsRTL?: boolean;
  /** The direction last asked for, in force from the next start. */
  currentIsRTL?: boolean;
}

class LanguageLayoutManager {
  storageKey = `${isAndroid ? buildConfig.package_name : buildConfig.bundleid}:langLayout`;

  cacheLangLayout = (previousIsRTL: boolean, currentIsRTL: boolean) =>
    saveStoredJsonItem(this.storageKey, { previousIsRTL, currentIsRTL }).catch(() => undefined);

  retrieveLangLayoutFromCache = () => getStoredJsonItem<LangLayout>(this.storageKey).catch((): LangLayout => ({}));

  getLangLayoutState = () => this.retrieveLangLayoutFromCache();

  isLanguageRTL = isLanguageRTL;

  reset = async (rtl = false) => {
    const previous = isRtl();
    allowRtl(rtl);
    forceRtl(rtl);
    await this.cacheLangLayout(previous, rtl);
  };

  showRestartAlert = () =>
    alert(plainEnglishText('restartApp'), plainEnglishText('restartAppDesc'), [
      { text: t('tqAppBuildTime:restartButton'), onPress: restartApp },
    ]);
}

let manager: LanguageLayoutManager | undefined;
export const getLanguageLayoutManager = () => (manager ??= new LanguageLayoutManager());

/** Turns the layout when the site wants it the other way round. The person restarts the app when it suits them. */
export const rtlLayoutCheck = async (settings: AppSettings): Promise<AppSettings> => {
  const layout = getLanguageLayoutManager();
  const rtl = settings.rtl_enabled === true || layout.isLanguageRTL(settings.language);
  const { currentIsRTL = false } = await layout.getLangLayoutState();
  // After an update from an old version, the phone's libraries have forgotten what was asked for.
  if (currentIsRTL === rtl && isRtl() === rtl) return settings;
  await layout.reset(rtl);
  // A phone in a right-to-left language may have laid the app out so by itself.
  if (isRtl() !== rtl) layout.showRestartAlert();
  return settings;
};
