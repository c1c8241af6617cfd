/** What courses, lessons and topics have in common. */
interface Content {
  id: number;
  title: string;
  /** The content as the app draws it by itself, as a list or as its JSON text. Without blocks it shows the site's page. */
  blocks?: object[] | string;
  materials?: string;
  /** When it was last edited, if ever. */
  modified?: string;
  /** The id of the quiz at its end. */
  quiz?: number;
}

/** A lesson or a topic. */
export interface Step extends Content {
  text: string;
  /** A video that must be watched before or after the step's own steps. */
  video?: { url: string; shown: 'BEFORE' | 'AFTER'; completesStep?: boolean };
  /** The least time to spend on it. */
  seconds?: number;
  /** The rules for handing in files, where it asks for some. */
  assignment?: {
    file_extensions: string[];
    file_size_limit: string;
    grading_type: { upload_limit_count: number; auto_approve: boolean; can_delete: boolean };
  };
}

export interface Lesson extends Step {
  topics: Step[];
  /** The title of the section that begins with it. */
  section?: string;
  /** Anybody may read it. */
  isSample?: boolean;
}

export interface Course extends Content {
  about: string;
  category: string;
  author: number;
  created: string;
  /** How one gets in: "open" needs no account, "closed" is by invitation, and "barred" doesn't even say so. */
  entry: 'open' | 'free' | 'paid' | 'closed' | 'barred';
  lessons: Lesson[];
  /** Its steps may be taken in any order. */
  isFreeForm?: boolean;
  isFull?: boolean;
  /** The course that must be completed first. */
  prerequisite?: number;
  video?: string;
  forum?: number;
  groupSlug?: string;
  hasCertificate?: boolean;
  hasNoPicture?: boolean;
  isOnlineOnly?: boolean;
  completionPage?: string;
}
