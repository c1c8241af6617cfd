import { useEffect, useRef, useState } from 'react';
import { addBridge, type Scripts } from './frameScript';
import { loadPage, type Page } from './loadPage';

export type Visit = { url: string; html?: string; headers?: Record<string, string> };

/** What the frame shows. Each load has a number of its own, so that a reload draws the same page anew. */
type Load = { id: number; of?: Visit; page?: Page; failure?: string };

type Host = {
  scripts: () => Scripts;
  onDownload: (url: string) => void;
  onStart: () => void;
  onFailure: (reason: string) => void;
};

/** The pages that were visited one after the other, and the one that is seen. */
export function useVisits(start: Visit, host: Host) {
  const [{ all, at }, setVisits] = useState({ all: [start], at: 0 });
  const [reloads, setReloads] = useState(0);
  const [load, setLoad] = useState<Load>({ id: 0 });
  const latestHost = useRef(host);
  useEffect(() => {
    latestHost.current = host;
  });

  const visit = all[at]!;
  useEffect(() => {
    let isWanted = true;
    const show = (next: Omit<Load, 'id' | 'of'>) => setLoad(({ id }) => ({ ...next, id: id + 1, of: visit }));

    async function run({ url, html, headers }: Visit) {
      latestHost.current.onStart();
      try {
        const page: Page = html === undefined ? await loadPage(url, headers) : { url, html };
        if (!isWanted) return;
        if (page.isDownload) return latestHost.current.onDownload(page.url);
        const bridged =
          page.html === undefined
            ? undefined
            : addBridge(page.html, { url: page.url, ...latestHost.current.scripts() });
        show({ page: { ...page, html: bridged } });
      } catch (error) {
        if (!isWanted) return;
        show({ failure: String(error) });
        latestHost.current.onFailure(String(error));
      }
    }
    void run(visit);
    return () => {
      isWanted = false;
    };
  }, [visit, reloads]);

  return {
    ...load,
    // The page before stays in sight while the next one loads.
    url: (load.of === visit && load.page?.url) || visit.url,
    canGoBack: at > 0,
    canGoForward: at < all.length - 1,
    go: (steps: number) => setVisits({ all, at: Math.max(0, Math.min(all.length - 1, at + steps)) }),
    open: (url: string) => setVisits({ all: [...all.slice(0, at + 1), { url }], at: at + 1 }),
    reload: () => setReloads(reloads + 1),
  };
}
