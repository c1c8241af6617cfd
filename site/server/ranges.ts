/** The part of a file that a Range header asks for. Players can't seek without it. */
export function partOf(data: string | Uint8Array, range: string | undefined) {
  const bytes = typeof data === 'string' ? Buffer.from(data) : data;
  const size = bytes.length;
  const answer = (status: number, part: Uint8Array, headers = {}) => ({
    status,
    data: part,
    headers: { 'accept-ranges': 'bytes', 'content-length': String(part.length), ...headers },
  });
  // What is not one range of bytes is ignored, as servers do.
  const [, from, to] = /^bytes=(\d*)-(\d*)$/.exec(range ?? '') ?? [];
  if (!from && !to) return answer(200, bytes);

  // "-500" means the last 500 bytes.
  const first = from ? Number(from) : Math.max(0, size - Number(to));
  const last = from && to ? Math.min(Number(to), size - 1) : size - 1;
  if (first > last) return answer(416, new Uint8Array(), { 'content-range': `bytes */${size}` });
  return answer(206, bytes.subarray(first, last + 1), { 'content-range': `bytes ${first}-${last}/${size}` });
}
