import { useLayoutEffect, useMemo, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useDispatch } from 'react-redux';
import type { GroupSetting } from '@/api/records';
import { useDraft, useFormDraft } from '@/content/composer/useDraft';
import { useEditedRecord, useOwnChanges, type OwnChanges } from '@/content/composer/useEditedRecord';
import { useFormRequest } from '@/content/composer/useFormRequest';
import { isEqual } from '@/lib/equality';
import type { Id } from '@/lib/id';
import type { ScreenInputs } from '@/navigation';
import { ActionTypes } from '@/store/actionTypes';
import { follow, type Dispatch, type Thunk } from '@/store/effects';
import { useActions } from '@/store/react/useActions';
import { useAppSelector } from '@/store/react/useAppSelector';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { FailedView } from '@/ui/lists/failures';
import { SpinnerRow } from '@/ui/loaders';
import { GUTTER } from '@/ui/theme';
import { useLook } from '@/ui/theme/look';
import { getGroup } from '../../cache/selectors';
import { groupActions } from '../../group/actions';
import { manageActions } from '../actions';
import { DetailField, type Focusable } from '../components/DetailField';
import { ManageScreen } from '../components/ManageScreen';
import {
  GROUP_DETAIL_FIELDS,
  isComplete,
  newGroupOf,
  readDetails,
  settingOf,
  settingsOf,
  type Details,
} from '../details';
import { useNextStep } from '../wizard';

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
  const { t } = useLook();
  // A group that an earlier visit asked for may come late, and isn't the one that is written now.
  const [created, setCreated] = useState<{ id: Id; fields: Details }>();
  const groupId = editedId ?? created?.id ?? null;
  const group = useAppSelector((state) => getGroup(state, groupId));
  const isWizard = create || editedId === null;

  const settings = record ?? [];
  const kept = useDraft<OwnChanges<Details>>(`details of ${groupId === null ? 'a new group' : `group ${groupId}`}`);
  const { fields, change, markSent, markSaved, getChanges } = useOwnChanges(
    useMemo(() => created?.fields ?? readDetails(record ?? []), [created, record]),
    kept.draft,
  );
  const inputs = useRef<(Focusable | null)[]>([]);
  const sent = useRef(fields);

  const goOn = useNextStep('details', group, navigation);
  const { send, isSending, getPending } = useFormRequest(
    [ActionTypes.GROUP_UPDATE_SUCCESS, ActionTypes.GROUP_SINGLE_EDIT_DETAILS_SUCCESS],
    [ActionTypes.GROUP_UPDATE_FAILURE, ActionTypes.GROUP_SINGLE_EDIT_DETAILS_FAIL],
    ({ data }) => {
      // Only the answer to a creation is a group.
      const made = data && 'id' in data ? data : undefined;
      if (made) setCreated({ id: made.id, fields: sent.current });
      // The wizard's first step stays below the others, and holds nothing unsaved any more.
      else if (created) setCreated({ ...created, fields: sent.current });
      else if (Array.isArray(data)) {
        setRecord?.(data);
        markSaved(readDetails(data));
      }
      // Whoever has written on meanwhile stays, and sends that as well.
      if (isWizard && isEqual(fields, sent.current)) goOn(made);
    },
    { hasToast: true, onRefusal: () => markSent() },
  );
  // Of a group that is there, only the long text is kept: its name and the ticks start as the site has them.
  const isEdit = groupId !== null;
  useFormDraft(
    kept,
    getChanges((key) => !isEdit || key === 'description'),
    { getPending, isEdit },
  );

  const save = () => {
    markSent(fields);
    sent.current = fields;
    return send(
      groupId === null
        ? manageActions.groupUpdateRequested('create', newGroupOf(fields), null, null)
        : manageActions.groupUpdateRequested(
            'edit-details',
            settingsOf(fields, settings),
            groupId,
            created?.id ?? null,
          ),
    );
  };

  return (
    <ManageScreen
      navigation={navigation}
      title="group:itemDetails"
      action={{
        label: t(isWizard ? 'group:next' : 'profile:save'),
        onPress: save,
        disabled: !isComplete(fields),
        isBusy: isSending,
      }}
    >
      <KeyboardAwareScrollContainer contentContainerStyle={styles.form}>
        {GROUP_DETAIL_FIELDS.map((field, index) => (
          <DetailField
            key={field.key}
            ref={(input) => void (inputs.current[index] = input)}
            field={field}
            setting={settingOf(settings, field)}
            value={fields[field.key]}
            onChange={(value) => change({ [field.key]: value })}
            onNext={() => inputs.current[index + 1]?.focus()}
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
});
