import { ReactionIcon } from '@/ui/icons';
import { useTheme } from '@/ui/theme';

/** Stands for a plain like: a white thumb on the link colour. */
export function LikeIcon({ size }: { size: number }) {
  const { colors } = useTheme();
  const icon = { type: 'tq-icons', icon: 'thumbs-up', icon_color: colors.linkColor };
  return <ReactionIcon icon={icon} style={{ width: size, height: size }} />;
}
