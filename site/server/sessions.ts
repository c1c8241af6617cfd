import { createHmac, randomBytes, randomUUID, timingSafeEqual } from 'node:crypto';

type Kind = 'access' | 'refresh';
interface Claims {
  kind: Kind;
  user: number;
  /** Shared by all tokens that follow from one login. */
  session: string;
  generation: number;
  jti: string;
  iat: number;
  exp: number;
}

const encode = (value: object) => Buffer.from(JSON.stringify(value)).toString('base64url');

/** The logins of a site: signed tokens that expire, can be renewed, and end with the session. */
export class Sessions {
  /** How many seconds new tokens live; a negative number makes them expired from the start. */
  life: Record<Kind, number> = { access: 3600, refresh: 30 * 24 * 3600 };

  /** How many seconds the site's clock is ahead of the phone's. */
  ahead = 0;

  /** Per session the member that its administrator views the site as. */
  readonly viewingAs = new Map<string, number>();

  /** When each member last asked the site for anything. */
  readonly lastSeen = new Map<number, number>();
  readonly #secret = randomBytes(32);
  readonly #ended = new Set<string>();
  readonly #spent = new Set<string>();
  readonly #generation: Record<Kind, number> = { access: 0, refresh: 0 };

  open(user: number, session: string = randomUUID()) {
    return { access_token: this.#token('access', user, session), refresh_token: this.#token('refresh', user, session) };
  }

  /** What a token says, when the site signed it and still accepts it. */
  read(token: string | undefined, kind: Kind): Claims | undefined {
    const [header, payload, signature = ''] = (token ?? '').split('.');
    const expected = Buffer.from(this.sign(`${header}.${payload}`));
    const given = Buffer.from(signature);
    if (given.length !== expected.length || !timingSafeEqual(given, expected)) return undefined;
    const claims: Claims = JSON.parse(Buffer.from(payload!, 'base64url').toString());
    const accepted =
      claims.kind === kind &&
      claims.exp > this.#now() &&
      claims.generation === this.#generation[kind] &&
      !this.#ended.has(claims.session) &&
      !this.#spent.has(claims.jti);
    return accepted ? claims : undefined;
  }

  /** A new pair of tokens for a refresh token, which serves once. The old access token stays good until it expires. */
  renew(refreshToken: string) {
    const claims = this.read(refreshToken, 'refresh');
    if (claims) this.#spent.add(claims.jti);
    return claims && this.open(claims.user, claims.session);
  }

  /** Refuses all tokens of that kind that were given out so far. */
  refuse(kind: Kind) {
    this.#generation[kind]++;
  }

  end(session: string) {
    this.#ended.add(session);
    this.viewingAs.delete(session);
  }

  #now() {
    return Date.now() / 1000 + this.ahead;
  }

  #token(kind: Kind, user: number, session: string) {
    const now = Math.floor(this.#now());
    const claims: Claims = {
      kind,
      user,
      session,
      generation: this.#generation[kind],
      jti: randomUUID(),
      iat: now,
      exp: now + this.life[kind],
    };
    const text = `${encode({ typ: 'JWT', alg: 'HS256' })}.${encode(claims)}`;
    return `${text}.${this.sign(text)}`;
  }

  /** What only this site can write under a text. */
  sign(text: string) {
    return createHmac('sha256', this.#secret).update(text).digest('base64url');
  }
}
