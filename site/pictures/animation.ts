import { chunk } from './canvas.ts';

const HEADER_END = 33;
const FRAME_MILLISECONDS = 400;

const numbers = (...values: number[]) => {
  const bytes = Buffer.alloc(values.length * 4);
  values.forEach((value, at) => bytes.writeUInt32BE(value, at * 4));
  return bytes;
};

/** Joins a canvas's pictures of one size into an animated PNG, which loops as a GIF does. */
export function animate(pictures: Uint8Array[]): Uint8Array {
  const header = Buffer.from(pictures[0]!.subarray(0, HEADER_END));
  const size = header.subarray(16, 24);
  const timing = Buffer.concat([numbers((FRAME_MILLISECONDS << 16) | 1000), Buffer.alloc(2)]);
  let sequence = 0;
  const frames = pictures.flatMap((png, at) => {
    // Between the data chunk's length and type, and its checksum with the end chunk.
    const data = Buffer.from(png.subarray(HEADER_END + 8, -16));
    const control = chunk('fcTL', Buffer.concat([numbers(sequence++), size, numbers(0, 0), timing]));
    return [control, at ? chunk('fdAT', Buffer.concat([numbers(sequence++), data])) : chunk('IDAT', data)];
  });
  return Buffer.concat([header, chunk('acTL', numbers(pictures.length, 0)), ...frames, chunk('IEND')]);
}
