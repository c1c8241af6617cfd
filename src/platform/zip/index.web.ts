/*
 * Unpacks the whole archive in memory and then writes its files one after another below the
 * folder. Names are all checked before the first write, so a refused archive writes no file.
 */
import { readBytes, writeFile } from '../files';

const leadsOut = (name: string) => /^[/\\]|^[a-z]:/i.test(name) || name.split(/[/\\]/).includes('..');
/**
 * Encodes each part by itself so that the slashes stay: `a b/c#.png` becomes `a%20b/c%23.png`.
 */
const toUri = (name: string) => name.split('/').map(encodeURIComponent).join('/');

export async function extractZip(archiveUri: string, directoryUri: string): Promise<void> {
  const { unzip } = await import('fflate');
  const archive = await readBytes(archiveUri);
  const entries = await new Promise<Record<string, Uint8Array>>((resolve, reject) =>
    unzip(archive, (error, unpacked) => (error ? reject(error) : resolve(unpacked))),
  );
  const files = Object.entries(entries).filter(([name]) => !name.endsWith('/'));
  const astray = files.find(([name]) => leadsOut(name));
  if (astray) throw new Error(`The archive writes outside its folder: ${astray[0]}`);
  for (const [name, bytes] of files) await writeFile(`${directoryUri}/${toUri(name)}`, bytes);
}
