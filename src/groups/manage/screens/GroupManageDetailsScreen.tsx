import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View, type TextInputInstance } from 'react-native';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useFormRequest } from '@/content/composer/useFormRequest';
import type { TextKey } from '@/i18n';
import { isSameId, type Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import type { ScreenInputs } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { CheckBox } from '@/ui/buttons';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getGroup } from '../../cache/selectors';
import { groupActions } from '../../group/actions';
import { manageActions } from '../actions';
import { ManageScreen } from '../components/ManageScreen';
import { getSingleGroupDetails, GROUP_DETAIL_FIELDS } from '../selectors';
import { useNextStep } from '../wizard';

/** A longer description takes no touches until it is tapped, so that a drag on it scrolls the page. */
const LONG_DESCRIPTION = 500;

interface Typed {
  name?: string;
  description?: string;
  ticks?: boolean[];
}

interface Unsaved {
  typed: Typed;
  /** What the site had then. */
  stored: Required<Pick<Typed, 'name' | 'description'>>;
}

/** One box is sent as its value, several by their positions. */
const notifyValue = (ticks: boolean[]) => {
  const values = ticks.map((isTicked) => (isTicked ? '1' : '0'));
  return values.length === 1 ? values[0] : Object.fromEntries(values.entries());
};

/** A group's name and description: the wizard's first step, and a section of "Manage". */
export default function GroupManageDetailsScreen({ route, navigation }: ScreenInputs<'GroupManageDetails'>) {
  const { create = false, groupId: editedId = null } = route.params ?? {};
  const { t, global, colors } = useLook();
  const { resetCreatedGroup } = useActions(manageActions);
  const { groupSingleDetailsRequest } = useActions(groupActions);
  const loading = useAppSelector(({ singleGroup }) => singleGroup.loading);
  // A group that an earlier visit asked for may come late, and isn't the one that is written now.
  const [created, setCreated] = useState<Id | null>(null);
  const groupId = editedId ?? created;
  const group = useAppSelector((state) => getGroup(state, groupId));
  const details = useAppSelector((state) => getSingleGroupDetails(editedId, state));
  const isWizard = create || editedId === null;

  useLayoutEffect(() => void resetCreatedGroup(), [resetCreatedGroup]);
  const load = useCallback(() => {
    if (editedId !== null) groupSingleDetailsRequest(editedId);
  }, [editedId, groupSingleDetailsRequest]);
  useLayoutEffect(load, [load]);
  // An empty form would erase the description that the group has.
  const isMissing = editedId !== null && !details;

  // What was typed lies over what the site sent.
  const kept = useDraft<Unsaved>(`details of ${editedId === null ? 'a new group' : `group ${editedId}`}`);
  const [left, setLeft] = useState<Unsaved | undefined>(kept.draft);
  const [typed, setTyped] = useState<Typed>({});
  const stored = { name: String(details?.name?.value ?? ''), description: String(details?.desc?.value ?? '') };
  if (left && !isMissing) {
    setLeft(undefined);
    // What another organizer has saved since is newer.
    setTyped({
      ...left.typed,
      ...(left.stored.name !== stored.name && { name: undefined }),
      ...(left.stored.description !== stored.description && { description: undefined }),
    });
  }
  const options = details?.notifyMembers?.options ?? [];
  const {
    name = stored.name,
    description = stored.description,
    ticks = options.map(({ value, is_default_option }) => String(value) === String(is_default_option)),
  } = typed;

  const isChanged = name !== stored.name || description !== stored.description;
  // The wizard's first step stays below the others, with a group that there is by then.
  useFormDraft(kept, isChanged && groupId === editedId ? { typed, stored } : left);

  const descriptionInput = useRef<TextInputInstance>(null);
  const [isTapped, setIsTapped] = useState(false);
  const isLocked = !isTapped && description.length >= LONG_DESCRIPTION;
  const editDescription = () => (isTapped ? descriptionInput.current?.focus() : setIsTapped(true));
  useEffect(() => {
    if (isTapped) descriptionInput.current?.focus();
  }, [isTapped]);

  const goOn = useNextStep('details', group, navigation);
  const { send, isSending } = useFormRequest(
    [ActionTypes.GROUP_UPDATE_SUCCESS, ActionTypes.GROUP_SINGLE_EDIT_DETAILS_SUCCESS],
    [],
    ({ data }) => {
      // Only the answer to a creation is a group.
      const made = data && 'id' in data ? data : undefined;
      if (made) setCreated(made.id);
      if (isWizard) goOn(made);
    },
  );
  const isNameless = name.trim() === '';
  const save = () => {
    if (groupId === null) {
      send(manageActions.groupUpdateRequested('create', { name, description }, null, created));
      return;
    }
    const fields = {
      [GROUP_DETAIL_FIELDS.name]: name,
      [GROUP_DETAIL_FIELDS.description]: description,
      ...(details?.notifyMembers && { [GROUP_DETAIL_FIELDS.notifyMembers]: notifyValue(ticks) }),
    };
    send(manageActions.groupUpdateRequested('edit-details', fields, groupId, created));
  };

  const inputOf = (label: TextKey) => ({
    accessibilityLabel: t(label),
    placeholder: t('common:enter', { item: t(label).toLowerCase() }),
    placeholderTextColor: colors.descLightTextColor,
  });

  return (
    <ManageScreen
      navigation={navigation}
      title="group:itemDetails"
      action={{
        label: t(isWizard ? 'group:next' : 'profile:save'),
        onPress: save,
        disabled: isNameless || isMissing,
        isBusy: isSending,
      }}
    >
      {isSameId(loading, editedId) ? (
        <SpinnerRow />
      ) : isMissing ? (
        <FailedView onRetry={load} />
      ) : (
        <KeyboardAwareScrollContainer contentContainerStyle={styles.form}>
          <Text style={global.groupManageSectionTitle}>
            {`${t('group:groupName')} `}
            <Text style={styles.required}>{`(${t('common:required')})`}</Text>
          </Text>
          <TextInput
            {...inputOf('group:groupName')}
            value={name}
            onChangeText={(text) => setTyped((others) => ({ ...others, name: text }))}
            autoCapitalize="none"
            autoCorrect
            returnKeyType="next"
            submitBehavior="submit"
            onSubmitEditing={editDescription}
            style={[global.formInput, global.formInputText, styles.input]}
          />
          <Text style={global.groupManageSectionTitle}>{t('group:groupDescription')}</Text>
          <Pressable accessible={isLocked} onPress={editDescription}>
            <View pointerEvents={isLocked ? 'none' : 'auto'}>
              <TextInput
                {...inputOf('group:groupDescription')}
                ref={descriptionInput}
                value={description}
                onChangeText={(text) => setTyped((others) => ({ ...others, description: text }))}
                onFocus={() => setIsTapped(true)}
                onBlur={() => setIsTapped(false)}
                editable={!isLocked}
                multiline
                scrollEnabled={false}
                style={[global.formInput, global.formInputText, global.formTextArea, styles.input, styles.description]}
              />
            </View>
          </Pressable>
          {options.map(({ label }, index) => (
            <CheckBox
              key={index}
              align="right"
              tintColor={colors.primaryColor}
              label={titleTrim(label)}
              labelStyle={global.radioBoxTitle}
              isChecked={ticks[index] ?? false}
              onPress={(isTicked) =>
                setTyped((others) => ({ ...others, ticks: ticks.map((one, at) => (at === index ? isTicked : one)) }))
              }
            />
          ))}
        </KeyboardAwareScrollContainer>
      )}
    </ManageScreen>
  );
}

const styles = StyleSheet.create({
  // The room at the bottom keeps the last line clear of the keyboard.
  form: { gap: 10, padding: GUTTER, paddingBottom: 100 },
  required: { fontSize: 13 },
  input: { marginBottom: 14 },
  description: { minHeight: 150 },
});
