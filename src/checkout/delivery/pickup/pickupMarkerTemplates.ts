import type { PinTemplate } from '@/ui/map/pins'

export interface PickupMarkerTemplate extends PinTemplate {
  /** Files beside this one: the carrier's logo for the filters, and for a point's row in the list. */
  filterLogo: string
  addressLogo: string
}

const marker = `<svg data-testid="marker" id="{{id}}" width="34" height="50" viewBox="0 0 34 50" fill="none" xmlns="http://www.w3.org/2000/svg">
{{content}}
</svg>
`
/** A pin in the shape of a drop, with a white disc for the logo. */
const drop = (color: string, ...emblem: string[]) =>
  [
    `<path d="M17 50C8 34.5 0 27.5 0 17a17 17 0 0 1 34 0c0 10.5-8 17.5-17 33Z" fill="${color}"/>`,
    '<path d="M29 17a12 12 0 1 1-24 0 12 12 0 0 1 24 0Z" fill="white" stroke="white"/>',
    ...emblem,
  ].join('\n')

/** How the map draws a point, by its `shipping_method`. */
export const pickupMarkerTemplates: Record<string, PickupMarkerTemplate> = {
  ozonpickup_ozonpickup: {
    marker,
    markerContent: drop(
      '#1A50ED',
      '<path d="M16 9.6v3a4.5 4.5 0 0 0 0 8.8v3a7.5 7.5 0 0 1 0-14.8Z" fill="#1A4FF7"/>',
      '<path d="M18 9.6v3a4.5 4.5 0 0 1 0 8.8v3a7.5 7.5 0 0 0 0-14.8Z" fill="#1A4FF7"/>',
      '<path d="M19 17a2 2 0 1 1-4 0 2 2 0 0 1 4 0Z" fill="#1A4FF7"/>',
    ),
    color: '#2533e8',
    filterLogo: 'assets/OzonFilter.jpg',
    addressLogo: 'assets/OzonAddressLogo.jpg',
  },
  cdekpickup_cdekpickup: {
    marker,
    markerContent: drop(
      '#83AF21',
      '<path d="M10 10h14v14H10V10Zm3 3v8h8v-2.5h-5v-3h5V13h-8Z" fill="#83AF21" fill-rule="evenodd" clip-rule="evenodd"/>',
    ),
    color: '#71a31a',
    filterLogo: 'assets/CdekFilter.jpg',
    addressLogo: 'assets/CDEKAddressLogo.jpg',
  },
  vlpickup_vlpickup: {
    marker,
    markerContent: drop('black', '<path d="M10 10.5h4l3.5 9 3.5-9h3L18.5 24h-3L10 10.5Z" fill="black"/>'),
    color: '#000000',
    filterLogo: 'assets/VLFilter.jpg',
    addressLogo: 'assets/VLAddressLogo.jpg',
  },
}

const files = import.meta.glob<string>('./assets/*.jpg', { eager: true, import: 'default' })

/** The address of a carrier's logo; empty for an unknown carrier. */
export const carrierLogo = (shippingMethod: string, kind: 'filterLogo' | 'addressLogo') =>
  files[`./${pickupMarkerTemplates[shippingMethod]?.[kind]}`] ?? ''
