/*
 * Wraps one block in its list row, choosing the container style by the block's type. Around that,
 * a wrapper reads the site's access settings and, when an app page replaces the app, keeps the row
 * visible but deaf to touches.
 */
import type { ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import type { AppPageBlock } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BlockTypes } from '@/store/records/contentBlocks';
import { useTheme } from '@/ui/theme';

/** While the site shows an app page in place of the app, that page leads nowhere. */
function AccessRestrictedWrapper({ children }: { children: ReactNode }) {
  // Both conditions must hold. Missing access settings give undefined, which isn't false, so the
  // row stays usable.
  const isRestricted = useAppSelector(({ settings }) => {
    const access = settings.settings.access_controls?.app;
    return access?.can_access === false && access.restrict_action === 'app_page';
  });
  return isRestricted ? <View pointerEvents="none">{children}</View> : children;
}

interface Props {
  block: AppPageBlock;
  children: ReactNode;
}

/** Their cards may cast shadows beyond the row. */
const overflowing: string[] = [
  BlockTypes.PLEXARN_POSTS,
  BlockTypes.PLEXARN_COURSES,
  BlockTypes.PLEXARN_GROUPS,
  BlockTypes.PLEXARN_QUICK_LINKS,
];

/**
 * onLayout measures the row's container, not the block inside it.
 */
export function BlockRow({ block, children, onLayout }: Props & Pick<ViewProps, 'onLayout'>) {
  const { global } = useTheme();
  return (
    <AccessRestrictedWrapper>
      <View
        onLayout={onLayout}
        style={overflowing.includes(block.type) ? global.blockListItemVisibleContainer : global.blockListItemContainer}
      >
        {children}
      </View>
    </AccessRestrictedWrapper>
  );
}
