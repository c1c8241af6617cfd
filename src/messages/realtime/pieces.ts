import type { List } from 'immutable';
import type { LiveMessageChunk } from '../types';
import type { Payload } from './events';
import { readPayload } from './manager';

/** In bytes. The realtime service drops larger events. */
export const LIVE_MESSAGE_PAYLOAD_SIZE_THRESHOLD = 8000;

/** Far more than any message takes; an index beyond it would only fill the memory. */
const MOST_PIECES = 1000;

export function getLiveMessageChunks(text: string, count: number, pieceLength: number): LiveMessageChunk[] {
  const message_chunk_id = Math.random();
  return Array.from({ length: count }, (_, index) => {
    const isLast = index === count - 1;
    return {
      message_chunk_id,
      message_chunk_index: index,
      message_total_chunk: count,
      message_chunk_final: isLast,
      message_chunk: text.slice(index * pieceLength, isLast ? undefined : (index + 1) * pieceLength),
    };
  });
}

/** What is sent of a record: itself, or its pieces. */
export function inPieces(record: object): object[] {
  const text = JSON.stringify(record);
  const size = new TextEncoder().encode(text).length;
  const count = Math.ceil(size / LIVE_MESSAGE_PAYLOAD_SIZE_THRESHOLD);
  if (count <= 1) return [record];
  return getLiveMessageChunks(text, count, Math.round((text.length * LIVE_MESSAGE_PAYLOAD_SIZE_THRESHOLD) / size));
}

export const isPiece = (payload: Payload): payload is Payload & LiveMessageChunk =>
  typeof payload.message_chunk_id === 'number' &&
  typeof payload.message_chunk === 'string' &&
  Number(payload.message_chunk_index) >= 0 &&
  Number(payload.message_chunk_index) < Math.min(Number(payload.message_total_chunk), MOST_PIECES);

/** The record that a final piece completes; nothing if a piece is missing. */
export function joinPieces(final: LiveMessageChunk, earlier?: List<LiveMessageChunk | undefined>) {
  const pieces = Array.from({ length: Math.min(final.message_total_chunk, MOST_PIECES) }, (_, index) =>
    index === final.message_chunk_index ? final : earlier?.get(index),
  );
  return pieces.includes(undefined) ? undefined : readPayload(pieces.map((piece) => piece?.message_chunk).join(''));
}
