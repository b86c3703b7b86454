/** Measures in the background, one value at a time. */
export class RoughSizeOfObjectWorker {
  private worker?: Worker

  checkSupportWorker() {
    return typeof Worker !== 'undefined'
  }

  /** In bytes. */
  calculateSizeObject(value: unknown) {
    return new Promise<number>((resolve, reject) => {
      this.worker ??= new Worker('/assets/workers/roughSizeOfObject.js')
      this.worker.onmessage = ({ data }) => resolve(data)
      this.worker.onerror = reject
      this.worker.postMessage(value)
    })
  }
}
