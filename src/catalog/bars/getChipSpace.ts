interface Edges {
  left: number
  right: number
  width: number
}

interface ActionRow {
  isDefaultCatalogView: boolean
  windowWidth: number
  row?: Edges
  filters?: Edges
  /** The filters that stand in the bar. */
  filtersList?: Edges
  sorting?: Edges
}

/** The pixels free for the chips of applied filters; undefined until the elements beside them exist. */
export function getChipSpace({ isDefaultCatalogView, windowWidth, row, filters, filtersList, sorting }: ActionRow) {
  const isNarrow = windowWidth < (isDefaultCatalogView ? 1800 : 1366)
  if (isNarrow) {
    const total = isDefaultCatalogView ? row?.width : windowWidth
    return filters && filtersList && total !== undefined ? toPixels(total && total - filtersList.width - 20) : undefined
  }
  return filters && sorting ? toPixels(sorting.left - filters.right) : undefined
}
const toPixels = (space: number) => Math.max(0, Math.ceil(space))
