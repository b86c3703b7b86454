import type { ReturnItemSelection, ReturnRequestItem } from '@/data/records/return'
import { isFaulty } from './returnPhotos'

/** What `ProductResultItem` shows of a line. */
export interface ReturnedThing {
  name: string
  product_idfmc: string
  image?: string
  price: number
  reason: string
  photos: string[]
  description: string
}

/** For a line that the customer has chosen to return. */
export function chosenThing(line: ReturnItemSelection): ReturnedThing {
  const { description_type: reason, files, description } = line
  const isFault = isFaulty(reason)
  return {
    ...line,
    price: line.return_amount || line.price,
    reason,
    photos: isFault ? files.map(({ name = '' }) => name) : [],
    description: isFault ? description : '',
  }
}

/** For a line of a return that exists already. */
export const returnedThing = (line: ReturnRequestItem): ReturnedThing => ({
  ...line,
  price: line.return_amount || line.row_total,
  reason: line.return_reason,
  photos: line.images.map(({ file_name }) => file_name),
  description: line.comment,
})
