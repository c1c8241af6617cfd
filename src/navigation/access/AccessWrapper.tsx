import { useEffect, useEffectEvent, type ReactNode } from 'react';
import { DeviceEventEmitter } from 'react-native';
import type { AccessRecord } from '@/api/records';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Restriction, type RestrictionProps } from './Restriction';

/** Sends a guest who touches a card of something restricted to the login. */
export const AccessAuthWrapper = ({ item, children }: { item: { tq_access?: AccessRecord }; children: ReactNode }) =>
  item.tq_access?.can_access === false ? <GuestAuthWrapper>{children}</GuestAuthWrapper> : children;

/** The site tells by a silent push message when access to a kind of pages has changed. */
const useAccessChanges = (pageType: string, refresh?: () => unknown) => {
  const change = useEffectEvent((pageTypes: string[]) => {
    if (pageTypes.includes(pageType)) refresh?.();
  });
  useEffect(() => {
    const subscription = DeviceEventEmitter.addListener('silentNotificationReceived', (types) => change(types));
    return () => subscription.remove();
  }, []);
};

interface Props extends Omit<RestrictionProps, 'access'> {
  /** Without it nothing is drawn. */
  accessObject?: AccessRecord;
  children?: ReactNode;
}

/** A screen's content, covered where the member may not see it. */
export const AccessWrapper = ({ accessObject, children, ...restriction }: Props) => {
  useAccessChanges(restriction.pageType, restriction.refresh);
  if (!accessObject) return null;
  return (
    <>
      {children}
      {accessObject.can_access === false && <Restriction {...restriction} access={accessObject} />}
    </>
  );
};
