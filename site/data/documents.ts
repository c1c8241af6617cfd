import { ago } from './time.ts';

export interface Document {
  id: number;
  type: 'document' | 'folder';
  title: string;
  extension: string;
  size: string;
  folder: number;
  group: number;
  author: number;
  privacy: string;
  description: string;
  modified: string;
  file?: string;
}

/** Title | extension, or nothing for a folder | size | folder's title. */
const list = `
Plans|||
Sowing calendars|||
Cold frame from two windows|pdf|1.2 MB|Plans
Raised bed on a slope|pdf|860 KB|Plans
Hive box, half depth|pdf|2.4 MB|Plans
Sowing calendar, north|xlsx|64 KB|Sowing calendars
Sowing calendar, south|xlsx|61 KB|Sowing calendars
Brief an die Hausverwaltung|docx|38 KB|
Seed labels to print|pdf|410 KB|
Community rules|txt|2 KB|`;

export function seedDocuments(): Document[] {
  const rows = list
    .trim()
    .split('\n')
    .map((line) => line.split('|') as [string, string, string, string]);
  return rows.map(([title, extension, size, folder], at) => ({
    id: at + 1,
    type: extension ? 'document' : 'folder',
    title,
    extension,
    size,
    folder: folder ? rows.findIndex(([other]) => other === folder) + 1 : 0,
    group: 0,
    author: ((at * 17) % 60) + 1,
    privacy: 'public',
    description: '',
    modified: ago({ days: at * 6 + 1 }),
  }));
}
