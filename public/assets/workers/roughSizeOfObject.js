// Answers every message with the rough size of its value in bytes.
const getSize = value => {
  if (typeof value === 'string') return 2 * value.length
  if (typeof value !== 'object' || value === null) return 8
  const parts = value instanceof Map ? [...value] : Object.entries(value)
  return parts.flat().reduce((size, part) => size + getSize(part), 0)
}

onmessage = ({ data }) => postMessage(getSize(data))
