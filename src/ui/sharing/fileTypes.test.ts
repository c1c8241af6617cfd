/*
 * Checks how names, extensions and paths are read from addresses, and that the lists of extensions
 * keep their number of different entries.
 */
import { isIos } from '@/platform/os';
import {
  documentFilename,
  extensionsList,
  FILE_TYPE_WHITELIST_ANDROID,
  FILE_TYPE_WHITELIST_IOS,
  getFilePath,
  getUrlFileFormat,
  imageToFile,
  isInExtensionList,
  isSvgUrl,
  previewName,
} from './fileTypes';

test('files are known by what their names end in', () => {
  expect(getUrlFileFormat('https://site.example/files/Report.PDF')).toEqual({
    filename: 'Report.PDF',
    extension: 'pdf',
  });
  expect(getUrlFileFormat('https://site.example')).toBeUndefined();
  // Without a dot the whole path '/pdf' counts as the extension, and its slash keeps it out of the
  // list.
  expect(isInExtensionList('https://site.example/pdf')).toBe(false);
  expect(isSvgUrl('https://site.example/a.SVG?v=2')).toBe(true);
  expect(documentFilename('https://site.example/a.exe')).toBeUndefined();
  // '100%' can't be decoded and stays as it is, but its ending is still replaced.
  expect(['Gr%C3%B6%C3%9Fe.pdf', '100%.htm'].map(previewName)).toEqual(['Größe.pdf', '100%.txt']);
  expect(imageToFile({ path: 'file:///p/a.jpg', size: 1, mime: 'image/jpeg' })).toMatchObject({ name: 'a.jpg' });
  expect(getFilePath('/old/place/a.jpg').startsWith('/old/place')).toBe(!isIos);
  expect(
    [extensionsList, FILE_TYPE_WHITELIST_IOS, FILE_TYPE_WHITELIST_ANDROID].map((list) => new Set(list).size),
  ).toEqual([64, 45, 34]);
});
