/*
 * Lays out a return statement line by line and gives back the finished PDF. The inner `write` does
 * all the drawing: it wraps a text with `wrap`, moves the shared `y` down and opens a new page
 * when the present one is full. The calls therefore have to stand in reading order.
 */
import { createRequire } from 'node:module'
import type { StatementPrintData } from '@/data/records/return'

/** An A4 page in points. */
const page = { width: 595, height: 842 }
const left = 50
const right = page.width - 50

/** The statement that customers sign and put in with what they send back: a PDF. */
export async function drawStatement(data: StatementPrintData) {
  // Loaded at the first call, so that importing this module doesn't load the canvas library.
  const { GlobalFonts, PDFDocument } = await import('@napi-rs/canvas')
  const font = createRequire(import.meta.url).resolve('@expo-google-fonts/roboto/400Regular/Roboto_400Regular.ttf')
  // Fonts are registered for the whole process, so later calls find this one in place.
  if (!GlobalFonts.has('Statement')) GlobalFonts.registerFromPath(font, 'Statement')

  const document = new PDFDocument({ title: `Заявление на возврат ${data.return_id}` })
  let context = document.beginPage(page.width, page.height)
  let y = 60
  // `gap` follows each wrapped line, not just the last: at size 11 and gap 6 a text of two lines
  // moves `y` by 34.
  const write = (text: string, { size = 11, x = left, gap = 6, align = 'left' as CanvasTextAlign } = {}) => {
    // The font has to be set before `wrap` runs, since `measureText` measures with the present
    // font.
    context.font = `${size}px Statement`
    context.fillStyle = '#000'
    context.textAlign = align
    for (const line of wrap(text, right - x, part => context.measureText(part).width)) {
      // Checked before each line, so a long text can go on over the page break. Baselines stay
      // between 60 and 782.
      if (y > page.height - 60) {
        document.endPage()
        context = document.beginPage(page.width, page.height)
        // A new page brings a new context, which knows nothing of the font and alignment set
        // above.
        context.font = `${size}px Statement`
        context.textAlign = align
        y = 60
      }
      context.fillText(line, align === 'center' ? page.width / 2 : x, y)
      y += size + gap
    }
  }

  const roubles = (sum: number) => `${Number(sum).toLocaleString('ru-RU')} ₽`
  // With `x` at 330, the lines of this block wrap at 215 points.
  write('В магазин Velmora', { x: 330 })
  write(`от ${data.full_name}`, { x: 330 })
  write(`телефон ${data.phone_number}`, { x: 330 })
  write(data.email, { x: 330, gap: 40 })
  write('Заявление на возврат', { size: 18, align: 'center', gap: 8 })
  write(`№ ${data.return_id} к заказу № ${data.order_id}`, { align: 'center', gap: 26 })
  write('Прошу принять вещи и вернуть их стоимость:', { gap: 12 })
  for (const { order, name, qty, price, reason } of data.items) {
    write(`${order}. ${name}, ${qty} шт., ${roubles(price)}`)
    write(`Причина: ${reason}`, { x: left + 16, gap: 12 })
  }
  write(`К возврату: ${roubles(data.total_price)}`, { size: 13, gap: 24 })
  write('Деньги прошу перечислить на счёт:')
  write(`Банк: ${data.bank_name}, БИК ${data.bank_bik}`)
  write(`Корреспондентский счёт: ${data.bank_ks}`)
  write(`Счёт получателя: ${data.bank_account_number}`, { gap: 50 })
  write('Дата ____________________          Подпись ____________________')
  // The last page is still open here; `write` only ends a page when it needs another.
  document.endPage()
  return document.close()
}

/** Lines of words, each no wider than `width`. */
function wrap(text: string, width: number, measure: (text: string) => number) {
  // Starting with an empty line lets the first word go through the same check as the others.
  const lines = ['']
  for (const word of text.split(' ')) {
    const longer = lines.at(-1) ? `${lines.at(-1)} ${word}` : word
    // A word wider than the line is put on an empty line whole: it sticks out, but is neither
    // split nor preceded by a blank line.
    if (measure(longer) <= width || !lines.at(-1)) lines[lines.length - 1] = longer
    else lines.push(word)
  }
  return lines
}
