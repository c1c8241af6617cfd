import { performance } from 'node:perf_hooks';

type Work = (isLate: boolean) => unknown;
interface Task {
  priority: number;
  work: Work | undefined;
  due: number;
}

/** How many milliseconds work of each priority may wait, from the most urgent on. */
const patience = [0, 0, 250, 5000, 10_000, 300_000];
const normal = 3;

/** React's work, in the order in which React Native's own queue does it: another one would hide faults. */
export function createScheduler(later: (run: () => void) => void) {
  const queue: Task[] = [];
  let current: Task | undefined;

  /** One piece of work. What it leaves to do keeps its place. */
  function runNext() {
    const [task] = queue;
    if (!task) return;
    const { work } = task;
    task.work = undefined;
    current = task;
    try {
      const rest = work?.(task.due <= performance.now());
      if (typeof rest === 'function') task.work = rest as Work;
    } finally {
      current = undefined;
      if (!task.work) queue.splice(queue.indexOf(task), 1);
      if (queue.length > 0) later(runNext);
    }
  }

  return {
    unstable_scheduleCallback(priority: number, work: Work) {
      const task: Task = { priority, work, due: performance.now() + patience[priority]! };
      const next = queue.findIndex(({ due }) => due > task.due);
      queue.splice(next < 0 ? queue.length : next, 0, task);
      if (queue.length === 1) later(runNext);
      return task;
    },
    unstable_cancelCallback: (task: Task) => (task.work = undefined),
    unstable_shouldYield: () => queue[0] !== current,
    unstable_getCurrentPriorityLevel: () => current?.priority ?? normal,
    unstable_requestPaint: () => undefined,
    unstable_now: () => performance.now(),
    unstable_ImmediatePriority: 1,
    unstable_UserBlockingPriority: 2,
    unstable_NormalPriority: normal,
    unstable_LowPriority: 4,
    unstable_IdlePriority: 5,
  };
}
