import type { FolderEntry } from '@/api/records';
import type { Id } from '@/lib/id';

interface Owner {
  group_id?: unknown;
  user_id?: unknown;
}

/**
 * What stays of the last tree while one is asked for: all of it for the same owner, whom a request may name without the
 * member, and nothing for another one, into whose folders the item can't go.
 */
export const keptTree = <Tree>(last: { tree?: Tree; params?: Owner } | null, params: Owner): Tree | undefined => {
  const [group, formerGroup] = [params.group_id, last?.params?.group_id].map((id) => Number(id) || 0);
  const [member, formerMember] = [params.user_id, last?.params?.user_id].map((id) => Number(id) || 0);
  const isSameMember = !member || !formerMember || member === formerMember;
  return group === formerGroup && isSameMember ? last?.tree : undefined;
};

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
