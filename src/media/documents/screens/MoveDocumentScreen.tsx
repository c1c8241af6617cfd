import { SafeAreaView } from 'react-native-safe-area-context';
import type { ScreenInputs } from '@/navigation';
import { useTheme } from '@/ui/theme';
import { MoveDocument } from '../../move/MoveDocumentModal';

/** For custom code, which asks for the folder tree first; the app's own menus show the picker in a modal. */
export default function MoveDocumentScreen({ navigation, route }: ScreenInputs<'MoveDocumentScreen'>) {
  const { colors } = useTheme();
  return (
    <SafeAreaView style={{ flex: 1, backgroundColor: colors.bodyFrontBg }}>
      <MoveDocument {...route.params} closeMoveModal={() => navigation.goBack()} />
    </SafeAreaView>
  );
}
