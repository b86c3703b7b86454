// The library's only function: it takes commands, and has one tracker with fields.
const fields = { clientId: `${Date.now()}.7`, location: location.href.split('#')[0] }
const tracker = {
  get: name => fields[name],
  set: (name, value) => Object.assign(fields, typeof name === 'string' ? { [name]: value } : name),
  send: hit => keep({ command: 'send', hit }),
}
window.ga = (command, ...values) => {
  if (typeof command === 'function') return command(tracker)
  if (command === 'create') Object.assign(fields, values[1]?.clientId && { clientId: values[1].clientId })
  if (command === 'set') tracker.set(...values)
  keep({ command, values })
}
