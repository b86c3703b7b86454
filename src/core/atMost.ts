/** Resolves when the work is over, well or badly, and at the latest after so many milliseconds. */
export const atMost = (milliseconds: number, work: Promise<unknown>): Promise<unknown> =>
  Promise.race([work.catch(() => {}), new Promise(resolve => setTimeout(resolve, milliseconds))])
