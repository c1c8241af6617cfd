import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import type { ProfileFieldGroup } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { useTheme } from '@/ui/theme';
import { ProfileGroup } from './ProfileGroup';
import type { Draft } from './useDraft';

interface Props {
  group: ProfileFieldGroup;
  draft: Draft;
  paddingTop?: number;
}

/** A scrolling page of fields that writes into the draft. */
export const FieldsPage = ({ group: { id, fields }, draft, paddingTop }: Props) => {
  const { handleInput, handleVisibility } = draft;
  const { colors } = useTheme();
  const config = useAppSelector((state) => state.config);
  const handlers = useMemo(
    () => ({ handleInput: handleInput(id), handleVisibility: handleVisibility(id) }),
    [id, handleInput, handleVisibility],
  );
  return (
    <KeyboardAwareScrollContainer
      style={{ backgroundColor: colors.bodyFrontBg }}
      contentContainerStyle={[styles.content, { paddingTop }]}
    >
      <ProfileGroup {...handlers} fields={fields} values={draft.values[id]} errors={draft.errors[id]} config={config} />
    </KeyboardAwareScrollContainer>
  );
};

const styles = StyleSheet.create({ content: { paddingHorizontal: 20, paddingBottom: 30 } });
