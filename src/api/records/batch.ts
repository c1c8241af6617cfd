/** The answer to one of a batch's requests. */
export interface BatchPart {
  status: number;
  body: unknown;
}

export interface Batch {
  /** In the order of the requests; `readPart` gives their bodies. */
  responses?: (BatchPart | null)[];
}
