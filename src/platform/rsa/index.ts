// Checks RSASSA-PKCS1-v1_5 signatures with SHA-256. Phones have no Web Crypto, and only public numbers are used here,
// so plain BigInt arithmetic serves.
import { sha256 } from '@noble/hashes/sha2.js';
import { bytesToHex, utf8ToBytes } from '@noble/hashes/utils.js';
import { atob } from '@/lib/base64';

/** What stands before the hash in a signature, and names it as SHA-256. */
const DIGEST_INFO = '3031300d060960864801650304020105000420';

const fromBase64 = (text: string) => Uint8Array.from(atob(text), (character) => character.charCodeAt(0));
const toNumber = (bytes: Uint8Array) => BigInt(`0x${bytesToHex(bytes)}`);

/** The contents of DER elements that follow each other: each is a tag, a length and that many bytes. */
function elementsOf(bytes: Uint8Array | undefined): Uint8Array[] {
  if (!bytes?.length) return [];
  const first = bytes[1] ?? 0;
  const start = first < 0x80 ? 2 : 2 + (first - 0x80);
  const end = start + (first < 0x80 ? first : Number(toNumber(bytes.subarray(2, start))));
  return [bytes.subarray(start, end), ...elementsOf(bytes.subarray(end))];
}

function readPublicKey(pem: string) {
  const [keyInfo] = elementsOf(fromBase64(pem.replace(/-----[^-]+-----/g, '')));
  const [, bits] = elementsOf(keyInfo);
  // A bit string's first byte counts its unused bits.
  const [key] = elementsOf(bits?.subarray(1));
  const [modulus, exponent] = elementsOf(key).map(toNumber);
  if (!modulus || !exponent) throw new Error('This is no RSA public key.');
  return { modulus, exponent };
}

function power(base: bigint, exponent: bigint, modulus: bigint) {
  let result = 1n;
  for (let rest = exponent, square = base; rest > 0n; rest >>= 1n, square = (square * square) % modulus) {
    if (rest & 1n) result = (result * square) % modulus;
  }
  return result;
}

/** The signature is in base64, the key in PEM form ("BEGIN PUBLIC KEY"). Throws where the key can't be read. */
export function verifyRsaSha256(text: string, signature: string, publicKey: string): boolean {
  const { modulus, exponent } = readPublicKey(publicKey);
  const size = Math.ceil(modulus.toString(16).length / 2);
  const signed = fromBase64(signature);
  if (signed.length !== size || toNumber(signed) >= modulus) return false;

  // The whole padded block is compared: parsing it would let forged ones through.
  const digest = DIGEST_INFO + bytesToHex(sha256(utf8ToBytes(text)));
  const expected = `0001${'ff'.repeat(size - 3 - digest.length / 2)}00${digest}`;
  return (
    power(toNumber(signed), exponent, modulus)
      .toString(16)
      .padStart(2 * size, '0') === expected
  );
}
