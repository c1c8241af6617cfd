import { Component, type ReactNode } from 'react';
import { View, type ViewProps } from 'react-native';
import type { AppPageBlock } from '@/api/records';
import { reportError } from '@/platform/crash';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BlockTypes } from '@/store/records/contentBlocks';
import { useTheme } from '@/ui/theme';

/** While the site shows an app page in place of the app, that page leads nowhere. */
function AccessRestrictedWrapper({ children }: { children: ReactNode }) {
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

interface Outcome {
  block?: AppPageBlock;
  isBroken?: boolean;
}

/** Blocks come from the site and from custom code: one that can't be drawn is left out, and the page stays. */
class UnlessBroken extends Component<Props, Outcome> {
  override state: Outcome = {};

  static getDerivedStateFromError = () => ({ isBroken: true });

  static getDerivedStateFromProps = ({ block }: Props, state: Outcome) =>
    block === state.block ? null : { block, isBroken: false };

  override componentDidCatch(error: unknown) {
    reportError(error, { error_type: 'block_rendering' });
  }

  override render() {
    return this.state.isBroken ? null : this.props.children;
  }
}

/** Their cards may cast shadows beyond the row. */
const overflowing: string[] = [
  BlockTypes.PLEXARN_POSTS,
  BlockTypes.PLEXARN_COURSES,
  BlockTypes.PLEXARN_GROUPS,
  BlockTypes.PLEXARN_QUICK_LINKS,
];

export function BlockRow({ block, children, onLayout }: Props & Pick<ViewProps, 'onLayout'>) {
  const { global } = useTheme();
  return (
    <AccessRestrictedWrapper>
      <View
        onLayout={onLayout}
        style={overflowing.includes(block.type) ? global.blockListItemVisibleContainer : global.blockListItemContainer}
      >
        <UnlessBroken block={block}>{children}</UnlessBroken>
      </View>
    </AccessRestrictedWrapper>
  );
}
