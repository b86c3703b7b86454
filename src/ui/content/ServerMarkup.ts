import '../styles/content.css'

/** HTML that the server delivers, with the stylesheet of the editors' pages. */
export { default } from './BareMarkup'
