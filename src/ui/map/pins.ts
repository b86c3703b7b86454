/** Looks that a point's pin may have, by its way of pickup. The texts are the app's own. */
export interface PinTemplate {
  /** An `svg` of 34 × 50 with the places "{{id}}" and "{{content}}". */
  marker: string
  /** What stands in the place "{{content}}". */
  markerContent: string
  color: string
}
export const defaultColor = '#FF0000'
const defaultPin = `<svg class="placemark-icon" width="30" height="44" viewBox="0 0 30 44"><path fill="${defaultColor}" d="M15 44C6.5 30.5 0 24.5 0 15a15 15 0 0 1 30 0c0 9.5-6.5 15.5-15 29Z"/><circle cx="15" cy="15" r="10.5" fill="#fff"/><path fill="${defaultColor}" d="M9 9.5h3.200L15 17l2.800-7.5H21L16.300 21h-2.600Z"/></svg>`

function createButton(className: string, name: string, drawing: string) {
  const button = document.createElement('button')
  button.type = 'button'
  button.className = `map-pin ${className}`
  button.innerHTML = drawing
  button.title = name
  button.setAttribute('aria-label', name)
  return button
}

export function createPin(code: string, name: string, template?: PinTemplate) {
  const drawing = template ? template.marker.replace('{{content}}', () => template.markerContent) : defaultPin
  const pin = createButton(code, name, drawing)
  pin.dataset.testid = 'yandexMarker'
  // As a property the code can't end its attribute and go on as markup.
  pin.firstElementChild!.id = code
  return pin
}

/** Stands for pins that would cover each other: their number, in a ring with their colours. */
export function createGroupPin(name: string, colors: string[]) {
  const pin = createButton('map-group', name, `<b>${colors.length}</b>`)
  const share = 100 / colors.length
  const slices = [...colors].sort().map((color, index) => `${color} ${index * share}% ${(index + 1) * share}%`)
  pin.style.backgroundImage = `conic-gradient(${slices.join()})`
  return pin
}
