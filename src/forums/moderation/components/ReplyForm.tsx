/*
 * Shows the form for splitting or moving a reply, with the operation choosing texts, action and
 * extra switches. The moderation form hook holds the choices, and every input writes back to it
 * through choose. From those choices the component derives a destination id and hands the page a
 * submit handler only when there is one. The destination is either a new topic with an editable
 * title or a picked existing topic.
 */
import { StyleSheet, Text } from 'react-native';
import { FloatingLabelInput } from '@/auth/components/FloatingLabelInput';
import { titleTrim } from '@/lib/text';
import type { ParamsOf, ScreenInputs } from '@/navigation';
import { useLook } from '@/ui/theme/look';
import { SwitchRow } from '../../SwitchRow';
import { replyToViewModel } from '../../reply/viewModel';
import { moderationActions } from '../actions';
import { useModerationForm } from '../useModerationForm';
import { CarryOverSwitches, DestinationRow, FormPage } from './formParts';

/**
 * The keys of this table are also the permitted operations, as Props takes its type from them.
 * Another operation would need its own branch in submitTo as well.
 */
const textsOf = {
  split: {
    submit: 'topic:split',
    info: 'topic:splitInfo',
    destination: 'topic:splitWithLabel',
    noDestination: 'topic:noOtherTopicsSplit',
    warning: 'topic:splitUndoneLabel',
  },
  move: {
    submit: 'topic:move',
    info: 'topic:moveInfo',
    destination: 'topic:moveWithLabel',
    noDestination: 'topic:noOtherTopicsMove',
    warning: 'topic:moveUndoneLabel',
  },
} as const;

interface Props {
  operation: keyof typeof textsOf;
  navigation: ScreenInputs['navigation'];
  params: ParamsOf<'SplitReplyScreen'>;
}

/** Takes a reply, alone or with all that follow it, into a new discussion or an existing one. */
export function ReplyForm({ operation, navigation, params }: Props) {
  const { topic, reply, prefix } = params;
  const { t, global, colors } = useLook();
  const form = useModerationForm(operation, navigation, params);
  const { choose, choices } = form;
  // The default title applies only while none has been chosen. With prefix 'Re:' and a topic
  // titled 'Bikes' it is 'Re: Bikes'. A title the user has cleared is an empty string, not
  // undefined, so the default doesn't spring back during typing.
  const { isNew, carryOver, title = `${prefix} ${titleTrim(topic.title?.rendered)}` } = choices;
  const texts = textsOf[operation];
  const shown = replyToViewModel(reply);

  // 0 stands for a new topic and undefined for no choice yet. The check before submitting must
  // therefore compare with undefined, as a test for truthiness would block new topics.
  const destinationTopicId = isNew ? 0 : choices.destinationId;
  // The title goes along even when an existing topic is the destination. Only a split adds the
  // carry-over choices and the source topic's id.
  const submitTo = (id: number) => {
    const args = { sourceReplyId: reply.id, destinationTopicId: id, destinationTopicTitle: title };
    form.submit(
      operation === 'move'
        ? moderationActions.moveReply(args)
        : moderationActions.splitReply({ ...args, ...carryOver, topicId: topic.id, splitOption: 'reply' }),
    );
  };
  return (
    <FormPage
      form={form}
      texts={texts}
      onSubmit={destinationTopicId === undefined ? undefined : () => submitTo(destinationTopicId)}
      card={
        <>
          <Text style={global.itemMeta}>{shown.author.fullname}</Text>
          <Text style={global.itemTitle}>{shown.title}</Text>
        </>
      }
    >
      <SwitchRow label="topic:newTopic" value={isNew} onChange={(next) => choose({ isNew: next })} />
      {isNew ? (
        <FloatingLabelInput
          placeholder={t('topic:newTopicLabel')}
          value={title}
          onChangeText={(typed) => choose({ title: typed })}
          autoCapitalize="none"
          autoCorrect
          placeholderTextColor={colors.descTextColor}
          style={{ color: colors.textColor }}
          focusColor={colors.linkColor}
          blurColor={colors.borderColor}
          bodyColor={colors.bodyFrontBg}
          inputWrapStyle={styles.title}
        />
      ) : (
        <DestinationRow form={form} texts={texts} />
      )}
      {operation === 'split' && <CarryOverSwitches form={form} />}
    </FormPage>
  );
}

const styles = StyleSheet.create({ title: { marginTop: 24 } });
