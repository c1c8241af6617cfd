import { Content, type Routes } from '../server/route.ts';

const RATE = 8000;
const NOTES = [262, 294, 330, 392, 440];

/** A WAV file of soft chimes, two a second unless `beatAt` counts them otherwise. The name picks the tune. */
export function makeSound(name: string, seconds: number, beatAt = (second: number) => 2 * second): Buffer {
  const samples = Math.round(seconds * RATE);
  const wav = Buffer.alloc(44 + samples);
  wav.write('RIFF....WAVEfmt ....................data');
  wav.writeUInt32LE(36 + samples, 4);
  // Uncompressed, one channel, one byte a sample.
  [16, 0x10001, RATE, RATE, 0x80001].forEach((field, at) => wav.writeUInt32LE(field, 16 + at * 4));
  wav.writeUInt32LE(samples, 40);
  for (let at = 0; at < samples; at++) {
    const beats = beatAt(at / RATE);
    const note = NOTES[name.charCodeAt(Math.floor(beats) % name.length) % NOTES.length]!;
    const loudness = 40 * (1 - (beats % 1)) ** 2;
    wav[44 + at] = 128 + loudness * Math.sin((2 * Math.PI * note * at) / RATE);
  }
  return wav;
}

/** A sound under any name. Players go by its bytes, so the name may end in ".mp3". */
export const sounds: Routes = {
  'GET /sounds/:name': ({ params, query }) =>
    new Content('audio/wav', makeSound(params.name, Math.min(Number(query.seconds) || 45, 600))),
};
