/** Widgets are loaded in chunks of this many blocks, of whatever type, with one request each. */
export const maxChunkLimit = 5;

export const chunksOf = <Block>(blocks: readonly Block[]): Block[][] =>
  Array.from({ length: Math.ceil(blocks.length / maxChunkLimit) }, (_, at) =>
    blocks.slice(at * maxChunkLimit, (at + 1) * maxChunkLimit),
  );
