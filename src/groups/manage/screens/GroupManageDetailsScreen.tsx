import { useEffect, useLayoutEffect, useMemo, useRef, useState } from 'react';
import { Pressable, StyleSheet, Text, TextInput, View, type TextInputInstance } from 'react-native';
import { useDispatch } from 'react-redux';
import type { GroupSetting } from '@/api/records';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useEditedRecord, useOwnChanges, type OwnChanges } from '@/content/composer/useEditedRecord';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { inSentence, type TextKey } from '@/i18n';
import type { Id } from '@/lib/id';
import { titleTrim } from '@/lib/text';
import type { ScreenInputs } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { follow, type Dispatch, type Thunk } from '@/store/effects';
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
import { detailsIn, GROUP_DETAIL_FIELDS } from '../selectors';
import { useNextStep } from '../wizard';

/** A longer description takes no touches until it is tapped, so that a drag on it scrolls the page. */
const LONG_DESCRIPTION = 500;

type Typed = ReturnType<typeof fieldsOf>;

/** What the form shows of a group; of a new one all is empty. */
const fieldsOf = ({ name, desc, notifyMembers }: ReturnType<typeof detailsIn>) => ({
  name: String(name?.value ?? ''),
  description: String(desc?.value ?? ''),
  ticks: notifyMembers?.options?.map(({ value, is_default_option }) => String(value) === String(is_default_option)),
});

/** One box is sent as its value, several by their positions. */
const notifyValue = (ticks: boolean[]) => {
  const values = ticks.map((isTicked) => (isTicked ? '1' : '0'));
  return values.length === 1 ? values[0] : Object.fromEntries(values.entries());
};

/** Asks the site for a group's name and description as they are now. */
const loadDetails =
  (groupId: Id): Thunk<Promise<GroupSetting[] | undefined>> =>
  async (dispatch) => {
    const request = groupActions.groupSingleDetailsRequest(groupId);
    return (await follow(() => dispatch(request), ActionTypes.GROUP_SINGLE_DETAILS_SUCCESS))?.response;
  };

interface FormProps extends ScreenInputs<'GroupManageDetails'> {
  /** Of a group that is there already. */
  record?: GroupSetting[];
  setRecord?: (saved: GroupSetting[]) => void;
}

function DetailsForm({ route, navigation, record, setRecord }: FormProps) {
  const { create = false, groupId: editedId = null } = route.params ?? {};
  const { t, global, colors } = useLook();
  // A group that an earlier visit asked for may come late, and isn't the one that is written now.
  const [created, setCreated] = useState<{ id: Id; fields: Typed }>();
  const groupId = editedId ?? created?.id ?? null;
  const group = useAppSelector((state) => getGroup(state, groupId));
  const isWizard = create || editedId === null;

  const details = useMemo(() => detailsIn(record ?? []), [record]);
  const options = details.notifyMembers?.options ?? [];
  const kept = useDraft<OwnChanges<Typed>>(`details of ${editedId === null ? 'a new group' : `group ${editedId}`}`);
  const { fields, change, markSent, getChanges } = useOwnChanges(
    useMemo(() => created?.fields ?? fieldsOf(details), [created, details]),
    kept.draft,
  );
  const { name, description, ticks = [] } = fields;

  const descriptionInput = useRef<TextInputInstance>(null);
  const [isTapped, setIsTapped] = useState(false);
  const isLocked = !isTapped && description.length >= LONG_DESCRIPTION;
  const editDescription = () => (isTapped ? descriptionInput.current?.focus() : setIsTapped(true));
  useEffect(() => {
    if (isTapped) descriptionInput.current?.focus();
  }, [isTapped]);

  const goOn = useNextStep('details', group, navigation);
  const { send, isSending, getPending } = useFormRequest(
    [ActionTypes.GROUP_UPDATE_SUCCESS, ActionTypes.GROUP_SINGLE_EDIT_DETAILS_SUCCESS],
    [ActionTypes.GROUP_UPDATE_FAILURE, ActionTypes.GROUP_SINGLE_EDIT_DETAILS_FAIL],
    ({ data }) => {
      // Only the answer to a creation is a group.
      const made = data && 'id' in data ? data : undefined;
      if (made) setCreated({ id: made.id, fields });
      else if (Array.isArray(data)) setRecord?.(data);
      if (isWizard) goOn(made);
    },
    { hasToast: true, onRefusal: () => markSent() },
  );
  // The wizard's first step stays below the others, with a group that there is by then.
  useFormDraft(kept, created ? undefined : getChanges(), { getPending });

  const save = () => {
    markSent(fields);
    if (groupId === null) return send(manageActions.groupUpdateRequested('create', { name, description }, null, null));
    const body = {
      [GROUP_DETAIL_FIELDS.name]: name,
      [GROUP_DETAIL_FIELDS.description]: description,
      ...(details.notifyMembers && { [GROUP_DETAIL_FIELDS.notifyMembers]: notifyValue(ticks) }),
    };
    return send(manageActions.groupUpdateRequested('edit-details', body, groupId, created?.id ?? null));
  };

  const inputOf = (label: TextKey) => ({
    accessibilityLabel: t(label),
    placeholder: t('common:enter', { item: inSentence(t(label)) }),
    placeholderTextColor: colors.descLightTextColor,
  });

  return (
    <ManageScreen
      navigation={navigation}
      title="group:itemDetails"
      action={{
        label: t(isWizard ? 'group:next' : 'profile:save'),
        onPress: save,
        disabled: name.trim() === '',
        isBusy: isSending,
      }}
    >
      <KeyboardAwareScrollContainer contentContainerStyle={styles.form}>
        <Text style={global.groupManageSectionTitle}>
          {`${t('group:groupName')} `}
          <Text style={styles.required}>{`(${t('common:required')})`}</Text>
        </Text>
        <TextInput
          {...inputOf('group:groupName')}
          value={name}
          onChangeText={(text) => change({ name: text })}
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
              onChangeText={(text) => change({ description: text })}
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
            onPress={(isTicked) => change({ ticks: ticks.map((one, at) => (at === index ? isTicked : one)) })}
          />
        ))}
      </KeyboardAwareScrollContainer>
    </ManageScreen>
  );
}

function EditedDetails({ groupId, ...props }: FormProps & { groupId: Id }) {
  const { t } = useLook();
  const dispatch = useDispatch<Dispatch>();
  const { record, setRecord, hasFailed, retry } = useEditedRecord(() => dispatch(loadDetails(groupId)));
  if (record) return <DetailsForm {...props} {...{ record, setRecord }} />;
  const label = t(props.route.params?.create ? 'group:next' : 'profile:save');
  return (
    <ManageScreen
      navigation={props.navigation}
      title="group:itemDetails"
      action={{ label, onPress: () => {}, disabled: true }}
    >
      {hasFailed ? <FailedView onRetry={retry} /> : <SpinnerRow />}
    </ManageScreen>
  );
}

/** A group's name and description: the wizard's first step, and a section of "Manage". */
export default function GroupManageDetailsScreen(props: ScreenInputs<'GroupManageDetails'>) {
  const { resetCreatedGroup } = useActions(manageActions);
  useLayoutEffect(() => void resetCreatedGroup(), [resetCreatedGroup]);
  const { groupId } = props.route.params ?? {};
  return groupId === undefined || groupId === null ? (
    <DetailsForm {...props} />
  ) : (
    <EditedDetails {...props} groupId={groupId} />
  );
}

const styles = StyleSheet.create({
  // The room at the bottom keeps the last line clear of the keyboard.
  form: { gap: 10, padding: GUTTER, paddingBottom: 100 },
  required: { fontSize: 13 },
  input: { marginBottom: 14 },
  description: { minHeight: 150 },
});
