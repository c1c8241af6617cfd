/*
 * Shows one group's fields in a scroll container that makes room for the keyboard. Values and
 * errors are read from the draft under the group's id, and input goes back to the draft through
 * handlers bound to that same id. Fields further down can ask for a scroll through the context.
 */
import { useCallback, useMemo, useRef, type ComponentRef } from 'react';
import { StyleSheet, type ScrollView } from 'react-native';
import type { ProfileFieldGroup } from '@/api/records';
import { useAppSelector } from '@/store/react/useAppSelector';
import { KeyboardAwareScrollContainer } from '@/ui/forms';
import { useTheme } from '@/ui/theme';
import { ProfileGroup } from './ProfileGroup';
import { ScrollFieldsContext } from './RichTextField';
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
  // The group's id is bound once. New handlers on each render would defeat the comparison that
  // spares unchanged rows.
  const handlers = useMemo(
    () => ({ handleInput: handleInput(id), handleVisibility: handleVisibility(id) }),
    [id, handleInput, handleVisibility],
  );
  const page = useRef<ComponentRef<typeof ScrollView>>(null);
  const offset = useRef(0);
  // `scrollTo` wants an absolute position, so the distance is added to the offset last reported:
  // at offset 100, a distance of 72 scrolls to 172.
  const scroll = useCallback((distance: number) => page.current?.scrollTo({ y: offset.current + distance }), []);
  return (
    <KeyboardAwareScrollContainer
      innerRef={page}
      onScroll={({ nativeEvent }) => void (offset.current = nativeEvent.contentOffset.y)}
      scrollEventThrottle={16}
      style={{ backgroundColor: colors.bodyFrontBg }}
      contentContainerStyle={[styles.content, { paddingTop }]}
    >
      <ScrollFieldsContext value={scroll}>
        <ProfileGroup
          {...handlers}
          fields={fields}
          values={draft.values[id]}
          errors={draft.errors[id]}
          config={config}
        />
      </ScrollFieldsContext>
    </KeyboardAwareScrollContainer>
  );
};

const styles = StyleSheet.create({ content: { paddingHorizontal: 20, paddingBottom: 30 } });
