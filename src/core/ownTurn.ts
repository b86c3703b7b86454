/** Turns of the event loop in which a call gets from its arrival to its answer. */
const turnsOfCall = 10

const waiting: (() => void)[] = []
let isRunning = false

/**
 * On the server, for work that takes milliseconds: waits until no other page works. However many pages there are, calls
 * and files get through between any two. Those that have not begun come last: what is begun would else be done in vain.
 */
export function ownTurn({ isBegun = true } = {}): Promise<void> {
  return new Promise(resolve => {
    if (isBegun) waiting.unshift(resolve)
    else waiting.push(resolve)
    if (!isRunning) void run()
  })
}

async function run() {
  isRunning = true
  while (waiting.length) {
    for (let turn = 0; turn < turnsOfCall; turn++) await new Promise(resolve => setImmediate(resolve))
    waiting.shift()!()
  }
  isRunning = false
}
