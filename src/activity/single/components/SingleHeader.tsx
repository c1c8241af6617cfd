/*
 * Draws the header above a single post, with a back button on the left and the post's options menu
 * on the right. The menu appears once the post's data is there, and its handlers are made from the
 * item and the inputs that the view passes in.
 */
import { useNavigation } from '@react-navigation/native';
import { isColorDark } from '@/lib/colors';
import { backButton } from '@/ui/buttons/backButton';
import { FakeHeader } from '@/ui/header/FakeHeader';
import { useLook } from '@/ui/theme/look';
import { ActivityOptionsMenu } from '../../item/components/ActivityOptionsMenu';
import { useActivityHandlers, type HandlerInputs } from '../../item/useActivityHandlers';
import type { ActivityViewModel } from '../../viewModel';

export function SingleHeader({ item, ...inputs }: HandlerInputs & { item: ActivityViewModel }) {
  const { t, global, colors } = useLook();
  const navigation = useNavigation();
  // Runs even while there is no menu to use it, because a hook can't be called under a condition.
  const handlers = useActivityHandlers(item, inputs);
  return (
    <FakeHeader
      style={[global.header, global.headerBorder]}
      headerLeft={backButton({
        navigation,
        text: t('common:back'),
        textStyle: global.headerText,
        headerColor: colors.headerIconColor,
      })}
      headerRight={
        item.activityData && <ActivityOptionsMenu item={item} lightMode={isColorDark(colors.headerBg)} {...handlers} />
      }
    />
  );
}
