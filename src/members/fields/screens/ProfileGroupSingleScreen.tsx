/*
 * Edits a single set of a repeater group in a draft of its own. The set it was opened with also
 * serves as a key: the store is searched for the same set, and the stored values are used where it
 * is found. A save ends in the caller's callback or, without one, in going back.
 */
import { useMemo, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getExternalCodeSetup } from '@/hooks';
import { useWithoutTabBar, whenInView, type ScreenInputs } from '@/navigation';
import { useAppSelector } from '@/store/react/useAppSelector';
import { BackHeader } from '@/ui/header/BackHeader';
import { useLook } from '@/ui/theme/look';
import { getCurrentUserId } from '../../users/selectors';
import { FieldsPage } from '../editor/FieldsPage';
import { useDraft } from '../editor/useDraft';
import { HeaderButton } from '../HeaderButton';
import { isFetchingXProfileInfo, removeEmptyFieldGroups } from '../selectors';
import { formatRepeaterData, keyOfSet, type RepeaterSet } from '../sets/repeaters';

type Props = ScreenInputs<'ProfileGroupSingleScreen'> & { group?: RepeaterSet };

/** Edits one set of a repeater group. */
export default function ProfileGroupSingleScreen({ navigation, route, group }: Props) {
  const { t, colors } = useLook();
  const userId = String(useAppSelector(getCurrentUserId));
  const loading = useAppSelector((state) => isFetchingXProfileInfo(state, userId));
  const { onSaved = navigation.goBack } = route.params ?? {};
  // Kept from the first render on, so a later change of the prop or the route does not switch the
  // set under the draft.
  const [opened] = useState(() => group ?? route.params.group);
  const groups = useAppSelector((state) => removeEmptyFieldGroups(state, userId));
  // The site may have other values by now.
  const sets = useMemo(() => {
    const hooks = getExternalCodeSetup().profileScreenHooksApi;
    const stored = hooks.editProfileFieldSets(groups).filter(({ id }) => id === opened.id);
    // Sets are matched by the id of their first entry. If none matches, for example because the
    // groups are not in the store, the opened set stays in use.
    const present = stored.flatMap((one) => formatRepeaterData(one)).find((one) => keyOfSet(one) === keyOfSet(opened));
    // The draft takes a list, hence this list of one. The memo keeps it the same object until the
    // groups change.
    return [present ?? opened] as const;
  }, [groups, opened]);
  const [set] = sets;
  const draft = useDraft('set', userId, sets, () => whenInView(navigation, onSaved));
  useWithoutTabBar(navigation);

  return (
    <View style={[styles.screen, { backgroundColor: colors.bodyFrontBg }]}>
      <BackHeader
        title={t('profile:editXprofile')}
        navigation={navigation}
        headerRight={
          <HeaderButton
            label={t('profile:save')}
            isBusy={loading || draft.isSending}
            onPress={() => draft.saveHandler(set)}
          />
        }
      />
      <FieldsPage group={set} draft={draft} paddingTop={30} />
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1 } });
