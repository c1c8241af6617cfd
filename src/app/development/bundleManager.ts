import { registerBundle, setActiveBundle } from '@/platform/bundles';
import { download } from '@/platform/downloads';
import { restartApp } from '@/platform/exceptions';
import { deleteFile, documentDirectory, getFileInfo } from '@/platform/files';
import { select } from '@/platform/os';
import { extractZip } from '@/platform/zip';

const ARCHIVE = `${documentDirectory}assets.zip`;

/** Android looks for pictures by the density of its screen. */
const densityFolders = ['drawable-mdpi/', 'drawable-hdpi/', 'drawable-xhdpi/', 'drawable-xxhdpi/', 'drawable-xxxhdpi/'];
const assetFolders = select({ ios: ['assets/'], android: densityFolders });

const fetchFile = async (url: string, to: string, onProgress?: (percent: number) => void) => {
  const { status } = await download(url, to, { onProgress }).result;
  if (status >= 300) throw new Error(`The bundler answered with status ${status}`);
};

/** Puts a downloaded script bundle in the place of the one that came with the app. */
export class BundleManager {
  restart = () => restartApp();

  async resetOriginal() {
    await setActiveBundle('');
    this.restart();
  }

  async loadBundle(bundleUrl: string, archiveUrl: string, onProgress?: (percent: number) => void) {
    await fetchFile(archiveUrl, ARCHIVE);
    try {
      for (const folder of assetFolders) await extractZip(ARCHIVE, `${documentDirectory}${folder}`);
    } finally {
      await deleteFile(ARCHIVE);
    }

    const name = String(Date.now());
    const file = `${documentDirectory}${name}.bundle`;
    await fetchFile(bundleUrl, file, onProgress);
    if (!(await getFileInfo(file)).exists) throw new Error('Failed to install bundle');
    await registerBundle(name, file);
    await setActiveBundle(name);
    this.restart();
  }
}

let manager: BundleManager | undefined;
export const getBundleManager = (): BundleManager => (manager ??= new BundleManager());
