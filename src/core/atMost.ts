/** Waits for the work, but no longer than so many milliseconds. Gives undefined if it fails or takes longer. */
export const atMost = <Result>(milliseconds: number, work: Promise<Result>): Promise<Result | undefined> =>
  Promise.race([work.catch(() => undefined), new Promise<undefined>(resolve => setTimeout(resolve, milliseconds))])
