import cluster, { type Worker } from 'node:cluster'

const untilEnd = (worker: Worker) => new Promise(resolve => worker.once('exit', resolve))

/** Has several processes serve the shop on one port, each as one would alone. One that ends is replaced. */
export async function startProcesses(count: number, env: NodeJS.ProcessEnv) {
  let isClosing = false

  function start() {
    const worker = cluster.fork(env)
    let hasListened = false
    worker.once('listening', () => {
      hasListened = true
    })
    // A connection was on its way to one that has just ended.
    worker.on('error', () => {})
    worker.once('exit', () => {
      // One that can't even begin is not tried again with all that the machine has.
      setTimeout(() => isClosing || start(), hasListened ? 0 : 1000)
    })
    return worker
  }

  // If one can't listen, none can. It has said why.
  const first = start()
  first.once('exit', endAll)
  await new Promise(resolve => first.once('listening', resolve))
  first.off('exit', endAll)
  for (let started = 1; started < count; started++) start()

  return {
    async close() {
      isClosing = true
      const workers = Object.values(cluster.workers!) as Worker[]
      for (const worker of workers) worker.process.kill('SIGTERM')
      await Promise.all(workers.filter(worker => !worker.isDead()).map(untilEnd))
    },
  }
}

const endAll = () => process.exit(1)
