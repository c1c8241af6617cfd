import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { KeyboardOptions, type KeyboardOptionsProps } from '@/content/composer/toolbar/KeyboardOptions';
import { getExternalCodeSetup } from '@/hooks';
import type { TextKey } from '@/i18n';
import { shadeColor } from '@/lib/colors';
import { Icon } from '@/ui/icons';
import { useLook } from '@/ui/theme/look';
import { SwitchRow } from '../../SwitchRow';
import { TagInput } from '../../tag/components/TagInput';

/** Each tag once, and none that is blank. */
const tagsIn = (text: string) => [...new Set(text.split(',').filter((tag) => tag.trim()))];

/** Counts a tag while it is still being typed: on a phone, a press on Submit doesn't end the editing. */
function TagsRow({ tags, onChange }: { tags: string; onChange: (tags: string) => void }) {
  const { t, global, colors } = useLook();
  const [finished, setFinished] = useState(tags);
  const [told, setTold] = useState(tags);
  if (tags !== told) {
    setTold(tags);
    setFinished(tags);
  }
  const tell = (next: string) => {
    setTold(next);
    onChange(next);
  };
  const finish = (next: string) => {
    setFinished(next);
    tell(next);
  };
  return (
    <View style={global.bottomBorder}>
      <TagInput
        value={tagsIn(finished)}
        onChange={(next) => finish(tagsIn(next.join(',')).join(','))}
        onTyping={(text) => tell(tagsIn(`${finished},${text}`).join(','))}
        parseOnBlur
        inputProps={{ placeholder: '', returnKeyType: 'next', 'aria-label': t('addTopic:tags') }}
        inputColor={colors.textColor}
        tagTextColor={colors.textColor}
        // The usual chip is too dark for text in the theme's colour.
        tagContainerStyle={{ backgroundColor: shadeColor(colors.textColor, 0.1) }}
        renderIcon={() => (
          <View style={styles.label}>
            <Icon fontIconName="tag" weight={400} size={20} tintColor={colors.descTextColor} />
            <Text style={[global.itemText, { color: colors.descTextColor }]}>{`${t('addTopic:tags')}: `}</Text>
          </View>
        )}
      />
    </View>
  );
}

interface Props extends KeyboardOptionsProps {
  /** The hook object that may hide the two rows. */
  hooks: 'addTopicScreenHooksApi' | 'newReplyScreenHooksApi';
  tagsEnabled: boolean;
  /** Joined by commas. */
  tags: string;
  onTags: (tags: string) => void;
  notifyLabel: TextKey;
  subscribe: boolean;
  onSubscribe: (subscribe: boolean) => void;
}

/** Above the keyboard: the tags, the switch for e-mails, and the composer's buttons. */
export function EditorBar({
  hooks,
  tagsEnabled,
  tags,
  onTags,
  notifyLabel,
  subscribe,
  onSubscribe,
  ...toolbar
}: Props) {
  const { areTagsHidden, isNotifyViaEmailHidden } = getExternalCodeSetup()[hooks];
  return (
    <>
      {tagsEnabled && !areTagsHidden && <TagsRow tags={tags} onChange={onTags} />}
      {!isNotifyViaEmailHidden && <SwitchRow label={notifyLabel} value={subscribe} onChange={onSubscribe} />}
      {/* The buttons stay usable, to add more of the same kind. */}
      <KeyboardOptions {...toolbar} mediaActive={false} videoActive={false} fileActive={false} iconSpacing={12} />
    </>
  );
}

const styles = StyleSheet.create({ label: { flexDirection: 'row', alignItems: 'center', gap: 8, marginEnd: 4 } });
