/*
 * Draws the lessons of a section as rows that unfold to the topics and quizzes under them. The
 * section looks its lessons up by id and hands each to a memoized node, which draws itself with
 * the shared `Row` and renders further nodes for its topics, while quizzes get a bare row that
 * cannot unfold. What is open is kept in the shared folding and not in the nodes, so a node that
 * unmounts when its parent folds does not take that state with it.
 */
import { Fragment, memo, useEffect, useSyncExternalStore, type ComponentType, type ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import type { CourseTree, TreeNode } from '@/api/records';
import { isRtl } from '@/platform/layoutDirection';
import { useTheme } from '@/ui/theme';
import type { Folding } from '../folding';
import type { StepClicks } from '../stepClicks';
import { makeLookUpTable } from '../studyOrder';
import type { ItemProps } from './Item';

/** What all nodes of one tree share. Keep it the same object, or they all redraw. */
export interface TreeInputs extends StepClicks {
  folding: Folding;
  /** Told of each entry with steps under it when it is shown. */
  register: (id: number) => void;
  Row: ComponentType<ItemProps>;
  course?: object;
}

/** Rows with a line between each two. */
export function Separated({ children }: { children: ReactElement[] }) {
  const { global } = useTheme();
  return children.map((row, at) => (
    <Fragment key={row.key}>
      {at > 0 && <View style={global.courseRoundBoxSeparator} />}
      {row}
    </Fragment>
  ));
}

interface Props {
  blockItem: TreeNode;
  blockType: 'lesson' | 'topic';
  /**
   * The id of the node directly above, passed on when a topic is pressed. Lessons go without it,
   * and their click handler never sees the default of 0.
   */
  parentLesson?: number;
  tree: TreeInputs;
}

const turning = { duration: 200, easing: Easing.inOut(Easing.ease) };

function Node({ blockItem: item, blockType, parentLesson = 0, tree }: Props) {
  const { folding, register, Row } = tree;
  const { global } = useTheme();
  const { id } = item;
  const topics = item.topics ?? [];
  const quizzes = item.quiz ?? [];
  const count = topics.length + quizzes.length;
  // The snapshot is a boolean, which React compares by value. Returning the list itself would
  // redraw every node on each press, as each change brings a new list.
  const isOpen = useSyncExternalStore(folding.subscribe, () => folding.getOpened().includes(id));

  // This waits for an effect because `register` may set state in the component that owns the tree,
  // which must not happen while a node renders. Topics inside a folded lesson are not mounted, so
  // they register only once it opens.
  useEffect(() => {
    if (count > 0) register(id);
  }, [count, id, register]);

  const angle = isOpen ? (isRtl() ? -90 : 90) : 0;
  const animatedTransform = useAnimatedStyle(() => ({ transform: [{ rotate: withTiming(`${angle}deg`, turning) }] }));

  return (
    <>
      <Row
        {...{ item, blockType, count, isOpen, animatedTransform }}
        completedSteps={[...topics, ...quizzes].filter(({ completed }) => completed === true).length}
        course={blockType === 'lesson' ? tree.course : undefined}
        onClick={() => (blockType === 'lesson' ? tree.onLessonClick(item) : tree.onTopicClick(item, parentLesson))}
        toggle={() => folding.toggle(id)}
      />
      {isOpen && count > 0 && (
        <>
          <View style={global.courseRoundBoxSeparator} />
          <View style={styles.indented}>
            <Separated>
              {[
                ...topics.map((topic) => (
                  <CourseContentNode key={topic.id} blockItem={topic} blockType="topic" parentLesson={id} tree={tree} />
                )),
                ...quizzes.map((quiz) => (
                  <Row key={`quiz-${quiz.id}`} item={quiz} onClick={() => tree.onQuizClick(blockType, id)(quiz)} />
                )),
              ]}
            </Separated>
          </View>
        </>
      )}
    </>
  );
}

/** A lesson or a topic, which unfolds to its own topics and quizzes. */
const CourseContentNode = memo(Node);

/** The lessons of one section, in a box. Those that the tree lacks are left out. */
export function SectionLessons({
  ids,
  courseTree,
  tree,
}: {
  ids?: number[];
  courseTree?: CourseTree;
  tree: TreeInputs;
}) {
  const { global } = useTheme();
  // An empty array adds nothing in `flatMap`, so ids 5 and 9 with only 5 in the tree give one
  // lesson, and no tree gives none. The order is that of `ids`, not of the tree.
  const lessons = (ids ?? []).flatMap((id) => (courseTree && makeLookUpTable(courseTree).lesson[id]) ?? []);
  return (
    <View style={global.courseRoundBox}>
      <Separated>
        {lessons.map((lesson) => (
          <CourseContentNode key={lesson.id} blockItem={lesson} blockType="lesson" tree={tree} />
        ))}
      </Separated>
    </View>
  );
}

const styles = StyleSheet.create({ indented: { marginStart: 30 } });
