/*
 * Holds a choice of sub-site locally until move passes it on with the current session.
 */
import { useState } from 'react';
import { useStore } from 'react-redux';
import type { Site } from '@/api/records';
import { changeMultiSiteSite } from '@/store/lifecycle/restart';
import { useAppSelector } from '@/store/react/useAppSelector';
import type { RootState } from '@/store/state';

/** The sub-sites, and the one that was touched but not yet moved to. */
export const useSiteChoice = () => {
  const { sites, selectedSite, sitesLoading } = useAppSelector((state) => state.sites);
  const store = useStore<RootState>();
  // selectedSite is only the starting value: a later change in the store doesn't alter the choice.
  const [chosen, choose] = useState<Site | null>(selectedSite);

  const move = () => {
    // Read at the press, so the session handed over isn't from an older render.
    const { auth: authState, sites: sitesState, firebase } = store.getState();
    if (chosen) changeMultiSiteSite({ authState, sitesState, selectedSite: chosen, firebase });
  };
  // With no site selected or touched both ids are undefined, so isUnchanged is true.
  return {
    sites,
    isLoading: sitesLoading,
    chosen,
    choose,
    isUnchanged: chosen?.blog_id === selectedSite?.blog_id,
    move,
  };
};
