import type { FolderEntry } from '@/api/records';
import type { Id } from '@/lib/id';

/** Reads the site's flat list of folders or albums as a hierarchy. */
export const hierarchyOf = (entries: readonly FolderEntry[]) => {
  const byId = new Map(entries.map((entry) => [Number(entry.id), entry]));
  const children = new Map<number, FolderEntry[]>();
  for (const entry of entries) {
    const parent = byId.has(Number(entry.parent)) ? Number(entry.parent) : 0;
    if (!children.get(parent)?.push(entry)) children.set(parent, [entry]);
  }
  return {
    /** 0 is the top level, which also holds the entries whose parent is missing. */
    childrenOf: (id: Id) => children.get(Number(id)) ?? [],
    /** The entries from the top level down to this one. The walk up ends at a missing or repeated parent. */
    pathTo: (id: Id | undefined) => {
      const path: FolderEntry[] = [];
      let entry = byId.get(Number(id));
      while (entry && !path.includes(entry)) {
        path.unshift(entry);
        entry = byId.get(Number(entry.parent));
      }
      return path;
    },
  };
};
