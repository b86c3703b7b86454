/** Resolves when the work is over, well or badly, and at the latest after so many milliseconds: then with nothing. */
export const atMost = <Result>(milliseconds: number, work: Promise<Result>): Promise<Result | undefined> =>
  Promise.race([work.catch(() => undefined), new Promise<undefined>(resolve => setTimeout(resolve, milliseconds))])
