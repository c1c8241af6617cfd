import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import type { AccessRecord } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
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
  const isCovered = accessObject?.can_access === false;
  // What was bought may have opened it.
  const lastBought = useAppSelector(({ inAppPurchases }) => inAppPurchases.purchasing.purchasingResult);
  const seen = useRef(lastBought);
  const hear = useEffectEvent(() => {
    if (isCovered && lastBought !== seen.current) restriction.refresh?.();
    seen.current = lastBought;
  });
  useEffect(() => hear(), [lastBought]);
  if (!accessObject) return null;
  return (
    <>
      {children}
      {isCovered && <Restriction {...restriction} access={accessObject} />}
    </>
  );
};
