export const defaultBalloonTemplate = `<div class="leaflet-popup-content-wrapper">
  <div class="Map__hint--title">{{pointName}}</div>
  <div class="Map__hint--address">{{pointAddress}}</div>
  <div class="Map__hint--address">{{pointSchedule}}</div>
  {{actionBlock}}
</div>`

/** The balloon's element, and the one inside that holds its buttons. */
export function createBalloon() {
  const element = Object.assign(document.createElement('div'), { className: 'map-balloon', tabIndex: -1 })
  const actions = Object.assign(document.createElement('div'), { className: 'map-balloon-actions' })
  element.setAttribute('role', 'dialog')

  /** Puts texts into the places "{{name}}" of a template of ours, and the buttons into "{{actionBlock}}". */
  function fill(template: string, texts: Record<string, string | undefined>) {
    element.innerHTML = template
    element.setAttribute('aria-label', texts.pointName ?? '')
    const walker = document.createTreeWalker(element, NodeFilter.SHOW_TEXT)
    const places: Text[] = []
    while (walker.nextNode()) places.push(walker.currentNode as Text)
    for (const place of places) {
      if (place.data.includes('{{actionBlock}}')) place.replaceWith(actions)
      // As text: a shop's name can't become markup.
      else place.data = place.data.replace(/\{\{(\w+)\}\}/g, (_, name) => texts[name] ?? '')
    }
  }
  return { element, actions, fill }
}
