import type { MessageThread } from '@/api/records';
import type { Id } from '@/lib/id';
import { idsOf } from '@/navigation';
import { isBetween, othersIn } from '../threads';
import type { ChosenRecipient, SendParams } from '../types';

/** What is kept of a message beside its text and attachments. */
export interface BegunMessage {
  /** Whom a first message is for. */
  recipients?: ChosenRecipient[];
  /** The last request with it, if the phone doesn't know that the site has it. */
  tried?: { hash: number; params: SendParams };
}

/** All but the member. Nobody where it is a group's thread, or where the site names only some of them. */
export function peopleOf(thread: MessageThread, userId?: Id): ChosenRecipient[] {
  const others = othersIn(thread, userId).map(({ user_id, name }) => ({
    id: user_id,
    text: name,
    threadId: thread.id,
  }));
  return isBetween(thread, others) ? others : [];
}

/** Where a message to these people is found again: in their conversation, and wherever else one writes to them. */
export const placesOf = (threadId?: Id | null, people: readonly { id: Id }[] = []) => [
  threadId ? `message to thread ${threadId}` : undefined,
  people.length > 0 ? `message to ${idsOf(people)}` : undefined,
];
