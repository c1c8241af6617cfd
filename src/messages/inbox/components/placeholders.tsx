import type { ComponentType } from 'react';
import { DelayedRows } from '@/ui/loaders';
import { useTheme } from '@/ui/theme';

/** The room of the unread dot. */
export const dotGap = 8;

export const LoadingItemType = Object.freeze({ message: 'message' });

export const MessagesLoadingPlaceholder = (props: { count?: number; delay?: number }) => (
  <DelayedRows {...props} avatarSize={50} indent={dotGap} />
);

/** For custom rows: with `showLoader`, the outline of a row stands in its place. */
export const withLoadingItem =
  (type: string) =>
  <Props extends object>(Row: ComponentType<Props>) =>
    function WithLoadingItem(props: Props & { showLoader?: boolean; loaderDelay?: number }) {
      const { colors, global } = useTheme();
      if (!props.showLoader) return <Row colors={colors} global={global} {...props} />;
      return type === LoadingItemType.message ? <MessagesLoadingPlaceholder delay={props.loaderDelay} /> : null;
    };
