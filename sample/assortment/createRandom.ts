/** Random numbers that repeat: the same seed gives the same assortment on every machine. */
export function createRandom(seed: number) {
  const next = () => {
    seed = (seed + 0x6d2b79f5) | 0
    let mixed = Math.imul(seed ^ (seed >>> 15), 1 | seed)
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32
  }
  const random = {
    /** A whole number, both ends included. */
    between: (from: number, to: number) => from + Math.floor(next() * (to - from + 1)),
    isTrue: (share: number) => next() < share,
    pick: <T>(items: readonly T[]) => items[Math.floor(next() * items.length)],
    shuffle: <T>(items: readonly T[]) => {
      const mixed = [...items]
      for (let last = mixed.length - 1; last > 0; last--) {
        const other = random.between(0, last)
        ;[mixed[last], mixed[other]] = [mixed[other], mixed[last]]
      }
      return mixed
    },
  }
  return random
}
