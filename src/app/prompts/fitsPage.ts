import type { State } from '@/data/store'

export type Page = Pick<State['route'], 'name' | 'path'>

/** `pageList` contains parts of page names or paths, separated by commas. */
export const fitsPage = (pageList: string, { name, path }: Page) =>
  piecesOf(pageList).some(piece => String(name ?? '').includes(piece) || path.includes(piece))

export const piecesOf = (pageList: string) =>
  pageList
    .split(',')
    .map(piece => piece.trim())
    .filter(Boolean)
