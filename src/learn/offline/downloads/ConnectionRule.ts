/*
 * Decides whether a download may start on the current connection and remembers the member's choice
 * about mobile data. The stored settings are loaded first, then each check reads them from memory.
 * An unanswered question blocks mobile data, and the answer is saved before the matching callback
 * resumes or pauses the work.
 */
import { t } from '@/i18n';
import { alert } from '@/platform/alert';
import { getStoredJsonItem, saveStoredJsonItem } from '@/store/persistence/storage';
import type { StoreDownloadParams } from './storeParams';

const DOWNLOAD_SETTINGS = 'DOWNLOAD_SETTINGS';

interface DownloadSettings {
  /** Absent until the question about mobile data is answered. */
  useConnectionType?: 'ANY' | 'WIFI_ONLY';
}

type Answers = Record<'yes' | 'no', () => void>;

/** Which connections downloads may use. The question about mobile data is asked once on a phone. */
export class ConnectionRule {
  downloadSettings: DownloadSettings = {};
  private connectionAlertVisible = false;
  private readonly answered: Answers;

  constructor(answered: Answers) {
    this.answered = answered;
  }

  get isWifiOnly() {
    return this.downloadSettings.useConnectionType === 'WIFI_ONLY';
  }

  async fetchDownloadSettings() {
    const kept = await getStoredJsonItem<DownloadSettings>(DOWNLOAD_SETTINGS).catch(() => ({}));
    // An answer given while the storage was being read wins over the stored one.
    this.downloadSettings = { ...kept, ...this.downloadSettings };
  }

  private updateDownloadSettings(changes: DownloadSettings) {
    this.downloadSettings = { ...this.downloadSettings, ...changes };
    saveStoredJsonItem(DOWNLOAD_SETTINGS, this.downloadSettings).catch(() => {});
  }

  verifyConnection({ online, connectionType }: StoreDownloadParams) {
    const { useConnectionType } = this.downloadSettings;
    if (connectionType === 'cellular' && !useConnectionType) this.displayConnectionTypeSettingAlert();
    // Without "ANY", a connection that isn't wifi is refused, so the first check on mobile data
    // returns false while the question is open.
    return online && (connectionType === 'wifi' || useConnectionType === 'ANY');
  }

  private displayConnectionTypeSettingAlert() {
    // Checks can repeat while the question is open, and it must not be stacked.
    if (this.connectionAlertVisible) return;
    this.connectionAlertVisible = true;
    const answer = (useConnectionType: 'ANY' | 'WIFI_ONLY', goOn: () => void) => () => {
      this.connectionAlertVisible = false;
      // This precedes `goOn`, which may check the connection again at once and needs the new
      // choice.
      this.updateDownloadSettings({ useConnectionType });
      goOn();
    };
    alert(t('course:downloadUsingData'), t('course:downloadUsingDataMessage'), [
      { text: t('common:yes'), onPress: answer('ANY', this.answered.yes) },
      { text: t('common:no'), onPress: answer('WIFI_ONLY', this.answered.no) },
    ]);
  }
}
