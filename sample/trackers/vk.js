// Turns either call into a record of one shape: name and values.
window.VK = {
  Retargeting: {
    Init: pixelId => keep({ name: 'Init', values: [pixelId] }),
    ProductEvent: (...values) => keep({ name: 'ProductEvent', values }),
  },
}
