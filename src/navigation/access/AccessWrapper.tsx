import type { ReactNode } from 'react';
import type { AccessRecord } from '@/api/records';
import { GuestAuthWrapper } from '@/ui/featureParts';
import { Restriction, type RestrictionProps } from './Restriction';
import { useSilentNotificationReceived } from './silentNotifications';

/** Sends a guest who touches a card of something restricted to the login. */
export const AccessAuthWrapper = ({ item, children }: { item: { tq_access?: AccessRecord }; children: ReactNode }) =>
  item.tq_access?.can_access === false ? <GuestAuthWrapper>{children}</GuestAuthWrapper> : children;

interface Props extends Omit<RestrictionProps, 'access'> {
  /** Without it nothing is drawn. */
  accessObject?: AccessRecord;
  children?: ReactNode;
}

/** A screen's content, covered where the member may not see it. */
export const AccessWrapper = ({ accessObject, children, ...restriction }: Props) => {
  useSilentNotificationReceived((pageTypes) => pageTypes.includes(restriction.pageType) && restriction.refresh?.());
  if (!accessObject) return null;
  return (
    <>
      {children}
      {accessObject.can_access === false && <Restriction {...restriction} access={accessObject} />}
    </>
  );
};
