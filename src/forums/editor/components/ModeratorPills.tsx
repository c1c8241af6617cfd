import { useState } from 'react';
import { Pill } from '@/activity/post/postIn/Pill';
import { useTranslation, type TextKey, type Translate } from '@/i18n';
import { capitalizeString } from '@/lib/text';
import { dismissKeyboard } from '@/platform/keyboard';
import { OptionsBottomSheet, type SheetOption } from '@/ui/filters';
import { BottomSheetHeader } from '@/ui/modals';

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

interface ChoiceProps {
  icon: 'list' | 'activity';
  options: SheetOption[];
  value: string;
  /** Shown while the value is none of the options. */
  prompt: TextKey;
  onChange: (value: string) => void;
}

function Choice({ icon, options, value, prompt, onChange }: ChoiceProps) {
  const { t } = useTranslation();
  const [isOpen, setOpen] = useState(false);
  const label = capitalizeString(options.find((option) => option.value === value)?.text ?? t(prompt));
  const open = () => {
    dismissKeyboard();
    setOpen(true);
  };
  return (
    <>
      <Pill label={label} icon={{ fontIconName: icon, weight: 400 }} onPress={open} />
      <OptionsBottomSheet
        visible={isOpen}
        onRequestClose={() => setOpen(false)}
        options={options}
        selectedOption={value}
        onSelect={(option: SheetOption) => onChange(option.value)}
        renderHeader={(close) => <BottomSheetHeader title="" onClose={close} />}
      />
    </>
  );
}

interface Choices {
  topicType: string;
  topicStatus: string;
}

/** The type and the status of a discussion, which only moderators set. */
export function ModeratorPills({
  topicType,
  topicStatus,
  onChange,
}: Choices & { onChange: (changed: Partial<Choices>) => void }) {
  const { t } = useTranslation();
  return (
    <>
      <Choice
        icon="list"
        options={getTopicOptions(t)}
        value={topicType}
        prompt="addTopic:selectType"
        onChange={(value) => onChange({ topicType: value })}
      />
      <Choice
        icon="activity"
        options={getStatusOptions(t)}
        value={topicStatus}
        prompt="addTopic:selectStatus"
        onChange={(value) => onChange({ topicStatus: value })}
      />
    </>
  );
}
