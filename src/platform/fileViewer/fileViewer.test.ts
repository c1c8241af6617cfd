/*
 * Tests the phone's `viewFile` with a mocked `File` that knows the type of plainly named PDFs
 * only. The tests steer and watch the mock through two shared objects: a code in `mockFailure`
 * makes previews fail, and `mockShown` collects the types of those that succeed.
 */
import type * as Phone from './index';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables only if their
 * names begin with "mock".
 */
const mockShown: unknown[] = [];
const mockFailure: { code?: string } = {};

jest.mock('expo-file-system', () => ({
  File: class {
    uri: string;
    constructor(uri: string) {
      this.uri = uri;
    }
    get extension() {
      return this.uri.slice(this.uri.lastIndexOf('.'));
    }
    /** Android finds that of names with these characters only. */
    get type() {
      return /\/[\w.()-]+\.pdf$/i.test(this.uri) ? 'application/pdf' : null;
    }
    canPreview = async ({ mimeType = this.type } = {}) => mimeType !== null;
    /**
     * The default replaces undefined but not null, so a null type from the caller stays null.
     */
    preview = async ({ mimeType = this.type } = {}) => {
      if (mockFailure.code) throw Object.assign(new Error(), mockFailure);
      mockShown.push(mimeType);
    };
  },
}));

// The phone's own file.
const { viewFile } = jest.requireActual<typeof Phone>('./index.ts');

test('a document opens whatever characters its name has', async () => {
  // The last two names have no type of their own here because of the percent signs. They open only
  // because `viewFile` asks with a plain name and the same ending.
  const names = ['plan.pdf', 'The%20plan,%20final.PDF', 'R%C3%A9sum%C3%A9.pdf'];
  for (const name of names) await viewFile(`file:///documents/${name}`);
  expect(mockShown).toEqual(names.map(() => 'application/pdf'));
  await expect(viewFile('file:///documents/notes.unknown')).rejects.toThrow('No app associated');
});

test('a second press is no failure while an iPhone shows the document already', async () => {
  mockFailure.code = 'ERR_FILE_PREVIEW_IN_PROGRESS';
  await viewFile('file:///documents/plan.pdf');
  mockFailure.code = 'ERR_FILE_PREVIEW_PRESENTATION';
  await expect(viewFile('file:///documents/plan.pdf')).rejects.toMatchObject(mockFailure);
});
