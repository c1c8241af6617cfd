/*
 * Turns a small pipe-separated table into the seed records for folders and files. Position in the
 * table matters: the id is the row's place counted from one, and each row is six days older than
 * the one above. A new row therefore belongs at the end, or the later ids move and the discussion
 * reply that attaches document 3 shows something else.
 */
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
  /** Uploaded for a private message. */
  isInMessage?: boolean;
}

/** Title | extension, or nothing for a folder | size | folder's title | author | group | privacy. */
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
Community rules|txt|2 KB|
Balcony|||Plans|1
Rail planters|||Balcony|1
Planter, cut list|txt|1 KB|Rail planters|1
Tomato diary|pdf|120 KB||1
What I owe the neighbours|txt|1 KB||1|0|onlyme
Watering rota for the long and very dry summer holidays|xlsx|22 KB||1|3|grouponly
Minutes||||2|3|grouponly
March meeting|docx|31 KB|Minutes|2|3|grouponly
Compost, a short guide|pdf|300 KB||4
Frost dates since 1990|csv|9 KB||4
Birthday surprise|txt|1 KB||4|0|onlyme`;

export function seedDocuments(): Document[] {
  const rows = list
    .trim()
    .split('\n')
    .map((line) => line.split('|') as [string, string, string, string, ...string[]]);
  // A folder is found by its title among all rows, and the first match wins. Rail planters names
  // Balcony, at index 10, and so gets folder 11; an empty cell gives 0. The default privacy fills
  // in only for rows that end before that cell.
  return rows.map(([title, extension, size, folder, author, group, privacy = 'public'], at) => ({
    id: at + 1,
    type: extension ? 'document' : 'folder',
    title,
    extension,
    size,
    folder: folder ? rows.findIndex(([other]) => other === folder) + 1 : 0,
    group: Number(group) || 0,
    author: Number(author) || ((at * 17) % 60) + 1,
    privacy,
    description: '',
    modified: ago({ days: at * 6 + 1 }),
  }));
}
