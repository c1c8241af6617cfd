import { crc32, deflateSync } from 'node:zlib';

/** How far a point lies outside a shape; inside it is negative. All pictures are drawn on a field 100 wide. */
export type Shape = (x: number, y: number) => number;

/** "#rrggbb", or two of them for a run from top to bottom. */
export type Paint = string | [top: string, bottom: string];

export const ellipse =
  (cx: number, cy: number, rx: number, ry = rx): Shape =>
  (x, y) => {
    const px = (x - cx) / rx;
    const py = (y - cy) / ry;
    const length = Math.hypot(px, py);
    return length === 0 ? -Math.min(rx, ry) : (length * (length - 1)) / Math.hypot(px / rx, py / ry);
  };

export const box =
  (left: number, top: number, width: number, height: number, corner = 0): Shape =>
  (x, y) => {
    const dx = Math.abs(x - left - width / 2) - width / 2 + corner;
    const dy = Math.abs(y - top - height / 2) - height / 2 + corner;
    return Math.hypot(Math.max(dx, 0), Math.max(dy, 0)) + Math.min(Math.max(dx, dy), 0) - corner;
  };

/** A line with round ends. */
export const line =
  (x1: number, y1: number, x2: number, y2: number, width: number): Shape =>
  (x, y) => {
    const [dx, dy] = [x2 - x1, y2 - y1];
    const along = Math.min(1, Math.max(0, ((x - x1) * dx + (y - y1) * dy) / (dx * dx + dy * dy)));
    return Math.hypot(x - x1 - along * dx, y - y1 - along * dy) - width / 2;
  };

/** All that lies below a curve. */
export const below =
  (curve: (x: number) => number): Shape =>
  (x, y) =>
    curve(x) - y;

export const ring =
  (shape: Shape, width: number): Shape =>
  (x, y) =>
    Math.abs(shape(x, y)) - width / 2;
export const both =
  (...shapes: Shape[]): Shape =>
  (x, y) =>
    Math.max(...shapes.map((shape) => shape(x, y)));
export const either =
  (...shapes: Shape[]): Shape =>
  (x, y) =>
    Math.min(...shapes.map((shape) => shape(x, y)));
export const without =
  (shape: Shape, hole: Shape): Shape =>
  (x, y) =>
    Math.max(shape(x, y), -hole(x, y));

/** A shape turned around a point, by degrees. */
export const turned = (shape: Shape, degrees: number, cx: number, cy: number): Shape => {
  const [sin, cos] = [Math.sin((degrees * Math.PI) / 180), Math.cos((degrees * Math.PI) / 180)];
  return (x, y) => shape(cx + (x - cx) * cos + (y - cy) * sin, cy - (x - cx) * sin + (y - cy) * cos);
};

const channels = (color: string) => [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16));

/** A lighter or darker colour: from -1, black, to 1, white. */
export function shade(color: string, by: number) {
  const target = by > 0 ? 255 : 0;
  const mixed = channels(color).map((value) => Math.round(value + (target - value) * Math.abs(by)));
  return `#${mixed.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

export class Canvas {
  readonly width: number;
  readonly height: number;
  readonly #pixels: Uint8Array;
  readonly #scale: number;

  /** What is cut off at the left and at the top when the picture is taken from closer. */
  readonly #cut: number;

  constructor(width: number, height: number, closer = 1) {
    this.width = width;
    this.height = height;
    this.#scale = (width / 100) * closer;
    this.#cut = 50 - 50 / closer;
    this.#pixels = new Uint8Array(width * height * 4);
  }

  /** The field's height, where its width is 100. */
  get bottom() {
    return this.height / this.#scale;
  }

  paint(shape: Shape, paint: Paint, opacity = 1, softness = 1 / this.#scale) {
    const [top, bottom] = (typeof paint === 'string' ? [paint, paint] : paint).map(channels) as [number[], number[]];
    const pixels = this.#pixels;
    for (let row = 0, at = 0; row < this.height; row++) {
      const down = row / this.height;
      const [red, green, blue] = top.map((value, one) => value + (bottom[one]! - value) * down) as [
        number,
        number,
        number,
      ];
      const y = (row + 0.5) / this.#scale + this.#cut;
      for (let column = 0; column < this.width;) {
        const distance = shape((column + 0.5) / this.#scale + this.#cut, y);
        const cover = opacity * Math.min(1, Math.max(0, 0.5 - distance / softness));
        // Far from the edge the next points are as covered as this one, without asking for each.
        const sure = Math.floor((Math.abs(distance) - softness / 2) * this.#scale * 0.5);
        const end = Math.min(this.width, column + Math.max(1, sure));
        if (cover === 0) at += (end - column) * 4;
        else {
          for (let one = column; one < end; one++, at += 4) {
            const before = pixels[at + 3]! / 255;
            const after = before + (1 - before) * cover;
            const weight = cover / after;
            pixels[at] = pixels[at]! + (red - pixels[at]!) * weight;
            pixels[at + 1] = pixels[at + 1]! + (green - pixels[at + 1]!) * weight;
            pixels[at + 2] = pixels[at + 2]! + (blue - pixels[at + 2]!) * weight;
            pixels[at + 3] = after * 255;
          }
        }
        column = end;
      }
    }
  }

  fill(paint: Paint) {
    this.paint(() => -1000, paint);
  }

  toPng(): Uint8Array {
    const row = this.width * 4;
    // Each row as its difference from the one above, which packs a flat picture very small.
    const data = Buffer.alloc((row + 1) * this.height);
    for (let y = 0; y < this.height; y++) {
      data[y * (row + 1)] = 2;
      for (let x = 0; x < row; x++) {
        const above = y ? this.#pixels[(y - 1) * row + x]! : 0;
        data[y * (row + 1) + 1 + x] = this.#pixels[y * row + x]! - above;
      }
    }
    const header = Buffer.alloc(13);
    header.writeUInt32BE(this.width, 0);
    header.writeUInt32BE(this.height, 4);
    header.set([8, 6, 0, 0, 0], 8);
    const signature = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);
    return Buffer.concat([signature, chunk('IHDR', header), chunk('IDAT', deflateSync(data)), chunk('IEND')]);
  }
}

export function chunk(type: string, data: Buffer = Buffer.alloc(0)) {
  const body = Buffer.concat([Buffer.from(type), data]);
  const ends = Buffer.alloc(8);
  ends.writeUInt32BE(data.length, 0);
  ends.writeUInt32BE(crc32(body), 4);
  return Buffer.concat([ends.subarray(0, 4), body, ends.subarray(4)]);
}
