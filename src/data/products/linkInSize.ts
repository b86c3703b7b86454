/** Leads to a product's page with a size chosen, by its label: "/product/plate?size=46". */
export const linkInSize = (link: string, label?: string) => (link && label ? `${link}?size=${label}` : link)
