/*
 * Shows two pills, for the type and the status of a discussion, that share one sheet. The table
 * `pills` ties each pill to its field, texts and options, so the drawing and the sheet read
 * everything from it by key. A press stores the key and opens the sheet; a choice there goes to
 * the parent as a change of that one field. The chosen values stay with the parent.
 */
import { useState } from 'react';
import { Pill } from '@/activity/post/postIn/Pill';
import { useTranslation, type Translate } from '@/i18n';
import { capitalizeString } from '@/lib/text';
import { dismissKeyboard } from '@/platform/keyboard';
import { OptionsBottomSheet, type SheetOption } from '@/ui/filters';
import { BottomSheetHeader } from '@/ui/modals';

/**
 * The values are what is sent to the site, while the texts are translated anew on each render and
 * so follow the language.
 */
const getTopicOptions = (t: Translate): SheetOption[] => [
  { value: 'unstick', text: t('addTopic:topicTypeNormal') },
  { value: 'stick', text: t('addTopic:topicTypeSticky') },
];

const getStatusOptions = (t: Translate): SheetOption[] => [
  { value: 'publish', text: t('addTopic:topicStatusPublish') },
  { value: 'closed', text: t('addTopic:topicStatusClosed') },
  { value: 'spam', text: t('addTopic:topicStatusSpam') },
  { value: 'trash', text: t('addTopic:topicStatusTrash') },
  { value: 'pending', text: t('addTopic:topicStatusPending') },
];

/** A pill shows its prompt while the field's value is none of the options. */
const pills = {
  typeOptions: {
    field: 'topicType',
    name: 'addTopic:topicType',
    icon: 'list',
    prompt: 'addTopic:selectType',
    optionsOf: getTopicOptions,
  },
  statusOptions: {
    field: 'topicStatus',
    name: 'addTopic:topicStatus',
    icon: 'activity',
    prompt: 'addTopic:selectStatus',
    optionsOf: getStatusOptions,
  },
} as const;

type PillKey = keyof typeof pills;
/**
 * Plain strings, not a union of the options, because a record may hold a value that no option
 * covers.
 */
type Choices = Record<'topicType' | 'topicStatus', string>;

/** The type and the status of a discussion, which only moderators set. */
export function ModeratorPills({ onChange, ...chosen }: Choices & { onChange: (changed: Partial<Choices>) => void }) {
  const { t } = useTranslation();
  const [modalVisible, setModalVisible] = useState(false);
  // It outlasts the closing, so that the sheet keeps its rows while it slides away.
  const [modalContentKey, setModalContentKey] = useState<PillKey>('typeOptions');
  // The sheet's rows, its selected value and the field it changes all derive from this one entry,
  // so they can't disagree.
  const shown = pills[modalContentKey];

  const renderPill = (key: PillKey) => {
    const { field, name, icon, prompt, optionsOf } = pills[key];
    // The status 'closed' finds its translated text. A value outside the list gives undefined, and
    // the pill then falls back to its prompt.
    const choice = optionsOf(t).find(({ value }) => value === chosen[field])?.text;
    // Both states change in the same press, so the sheet opens with this pill's rows rather than
    // the last one's.
    const open = () => {
      dismissKeyboard();
      setModalContentKey(key);
      setModalVisible(true);
    };
    // The field's name appears only beside a choice, since the prompt already says what is meant.
    // The colon in the translation is dropped for it.
    return (
      <Pill
        name={choice && t(name).replace(':', '')}
        label={capitalizeString(choice ?? t(prompt))}
        icon={{ fontIconName: icon, weight: 400 }}
        onPress={open}
      />
    );
  };
  return (
    <>
      {renderPill('typeOptions')}
      {renderPill('statusOptions')}
      <OptionsBottomSheet
        visible={modalVisible}
        onRequestClose={() => setModalVisible(false)}
        options={shown.optionsOf(t)}
        selectedOption={chosen[shown.field]}
        onSelect={({ value }: SheetOption) => onChange({ [shown.field]: value })}
        renderHeader={(close) => <BottomSheetHeader title="" onClose={close} />}
      />
    </>
  );
}
