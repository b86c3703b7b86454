import cluster, { type Worker } from 'node:cluster'

/** Has several processes serve the shop on one port, each as one would alone. One that ends is replaced. */
export async function startProcesses(count: number, env: NodeJS.ProcessEnv) {
  // Each process takes connections from the system by itself. Node.js would hand them over one by one, as each process
  // finds time: a stranger who opens a thousand a second would keep everybody else waiting.
  cluster.schedulingPolicy = cluster.SCHED_NONE
  let state: 'opening' | 'open' | 'closing' = 'opening'

  function start() {
    const worker = cluster.fork(env)
    let hasListened = false
    worker.once('listening', () => {
      hasListened = true
    })
    // Passing a connection to a process that has just ended fails. Without a listener the error would end this one.
    worker.on('error', () => {})
    worker.once('exit', (code, signal) => {
      // If the first can't listen, none can. It has said why.
      if (state === 'opening') process.exit(1)
      if (state === 'closing') return
      console.error(`A process has ended (${signal ?? code}), and another one takes its place`)
      // One that never got as far as listening is tried again only after a second, or it would keep the machine busy.
      setTimeout(() => state === 'open' && start(), hasListened ? 0 : 1000)
    })
    return worker
  }

  await new Promise(resolve => start().once('listening', resolve))
  state = 'open'
  for (let started = 1; started < count; started++) start()

  return {
    async close() {
      state = 'closing'
      const workers = Object.values(cluster.workers!) as Worker[]
      for (const worker of workers) worker.process.kill('SIGTERM')
      const running = workers.filter(worker => !worker.isDead())
      await Promise.all(running.map(worker => new Promise(resolve => worker.once('exit', resolve))))
    },
  }
}
