import { SafeAreaView } from 'react-native-safe-area-context';
import type { ScreenInputs } from '@/navigation';
import { BackHeader } from '@/ui/header/BackHeader';
import { useTheme } from '@/ui/theme';
import { MoveDocument } from '../../move/MoveDocumentModal';
import { useDocument } from '../useDocument';

/** For custom code, which asks for the folder tree first; the app's own menus show the picker in a modal. */
export default function MoveDocumentScreen({ navigation, route }: ScreenInputs<'MoveDocumentScreen'>) {
  const { colors } = useTheme();
  const document = useDocument(route.params.cacheId);
  // A document that is unknown or deleted leaves only the way back.
  if (!document) return <BackHeader title="" navigation={navigation} />;
  return (
    <SafeAreaView style={{ flex: 1, backgroundColor: colors.bodyFrontBg }}>
      <MoveDocument {...route.params} closeMoveModal={() => navigation.goBack()} />
    </SafeAreaView>
  );
}
