/** Where customers can write and call. */
export const contactEmail = import.meta.env.VITE_CONTACT_EMAIL || 'hello@velmora.example'
export const hotline = import.meta.env.VITE_HOTLINE || '8 800 555-01-27'
/** The link that dials a phone number. */
export const phoneLink = (phone: string) => `tel:${phone.replace(/[^+\d]/g, '')}`
export const companyName = import.meta.env.VITE_COMPANY_NAME || 'ООО «Вельмора»'
