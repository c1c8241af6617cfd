/** A request under way. What `then` and `catch` return still cancels the same request. */
export interface CancelableRequest<Result> {
  promise: Promise<Result>;
  cancel: () => void;
  then<Next>(onDone: (result: Result) => Next | PromiseLike<Next>): CancelableRequest<Next>;
  catch<Next>(onFail: (error: any) => Next | PromiseLike<Next>): CancelableRequest<Result | Next>;
}

export const toCancelable = <Result>(cancel: () => void, promise: Promise<Result>): CancelableRequest<Result> => ({
  cancel,
  promise,
  // `await` hands in a second function and would wait for ever if a failure never reached it.
  // oxlint-disable-next-line unicorn/no-thenable
  then: <Next>(onDone: (result: Result) => Next | PromiseLike<Next>, onFail?: (error: unknown) => never) =>
    toCancelable(cancel, promise.then(onDone, onFail)),
  catch: (onFail) => toCancelable(cancel, promise.catch(onFail)),
});
