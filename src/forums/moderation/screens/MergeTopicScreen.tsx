/*
 * Shows the form that merges the topic from the route's params into another one. useModerationForm
 * supplies the candidates, the choices and the sending; this screen adds the card of the source
 * topic and builds the merge action from the current choices.
 */
import { StyleSheet, Text, View } from 'react-native';
import type { ForumTopic } from '@/api/records';
import type { ScreenInputs } from '@/navigation';
import { Avatar } from '@/ui/images';
import { useLook } from '@/ui/theme/look';
import { topicToViewModel } from '../../topic/viewModel';
import { moderationActions } from '../actions';
import { CarryOverSwitches, DestinationRow, FormPage } from '../components/formParts';
import { useModerationForm } from '../useModerationForm';

/**
 * Translation keys, not the texts themselves. `as const` keeps them as literal types.
 */
const texts = {
  submit: 'topic:merge',
  info: 'topic:mergeInfo',
  destination: 'topic:mergeWithLabel',
  noDestination: 'topic:noOtherTopics',
  warning: 'topic:mergeUndoneLabel',
} as const;

/**
 * Shows the topic that is about to be merged away from. The avatar is left out when the author has
 * none, and the texts then take the full width.
 */
function TopicCard({ topic }: { topic: ForumTopic }) {
  const { t, global } = useLook();
  const { author, title, voiceCount, replyCount } = topicToViewModel(topic, { t });
  return (
    <View style={styles.card}>
      {author.avatar ? <Avatar size={44} source={{ uri: author.avatar }} /> : null}
      <View style={styles.texts}>
        <Text style={global.itemMeta}>{author.name}</Text>
        <Text style={global.itemTitle}>{title}</Text>
        <Text style={global.itemMeta}>{`${voiceCount} • ${replyCount}`}</Text>
      </View>
    </View>
  );
}

/** Merges a whole discussion into another one of its forum. */
export default function MergeTopicScreen({ navigation, route }: ScreenInputs<'MergeTopicScreen'>) {
  const { topic, from } = route.params;
  const { t } = useLook();
  const form = useModerationForm('merge', navigation, route.params);
  // The hook fills in defaults, so carryOver is present even if no switch was touched.
  // destinationId is missing while candidates load and when there are none; onSubmit is then
  // undefined.
  const { destinationId, carryOver } = form.choices;
  // The topic on screen is the source. carryOver is spread into the separate subscribers,
  // favorites and tags flags of the request.
  const submitTo = (destinationTopicId: number) =>
    form.submit(moderationActions.mergeTopic({ topicId: topic.id, destinationTopicId, ...carryOver }));
  return (
    <FormPage
      form={form}
      texts={texts}
      onSubmit={destinationId ? () => submitTo(destinationId) : undefined}
      card={<TopicCard topic={topic} />}
    >
      <DestinationRow form={form} texts={texts} picker={{ title: t('topic:topics'), from }} />
      <CarryOverSwitches form={form} />
    </FormPage>
  );
}

const styles = StyleSheet.create({ card: { flexDirection: 'row', gap: 12 }, texts: { flex: 1, gap: 4 } });
