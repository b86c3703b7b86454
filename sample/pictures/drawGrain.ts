/** How fine a cloth's threads are across and down, how many sizes of them mix, and how much they show. */
export const grains: Record<string, [across: number, down: number, sizes: number, strength: number]> = {
  matte: [0.7, 0.9, 1, 0.55],
  satin: [0.12, 0.7, 2, 0.26],
  knit: [0.5, 0.7, 1, 0.55],
  wool: [0.7, 0.8, 2, 0.5],
  denim: [0.9, 0.35, 1, 0.6],
  leather: [0.45, 0.55, 2, 0.4],
}

/** The filter "n": threads that catch the light or lie in the shade, and the unevenness of cloth that was worn. */
export function drawGrain(finish: string, brightness: number) {
  const [across, down, sizes, strength] = grains[finish]
  const dark = brightness > 0.72 ? strength * 0.6 : strength
  const light = brightness < 0.3 ? strength * 0.6 : strength
  return (
    '<filter id="n" filterUnits="userSpaceOnUse" x="0" y="0" width="300" height="480" color-interpolation-filters="sRGB">' +
    `<feTurbulence type="fractalNoise" baseFrequency="${across} ${down}" numOctaves="${sizes}" result="threads"/>` +
    `<feColorMatrix in="threads" values="${tint('.09 .07 .05', [dark, 0], -0.46 * dark)}" result="dark"/>` +
    `<feColorMatrix in="threads" values="${tint('1 .98 .95', [0, light], -0.5 * light)}" result="light"/>` +
    '<feTurbulence type="fractalNoise" baseFrequency=".03 .012" numOctaves="2" result="waves"/>' +
    `<feColorMatrix in="waves" values="${tint('.09 .07 .05', [dark, 0], -0.5 * dark)}" result="shade"/>` +
    '<feMerge result="all"><feMergeNode in="shade"/><feMergeNode in="dark"/><feMergeNode in="light"/></feMerge>' +
    '<feComposite in="all" in2="SourceGraphic" operator="in" result="grain"/>' +
    '<feMerge><feMergeNode in="SourceGraphic"/><feMergeNode in="grain"/></feMerge></filter>'
  )
}

/** One colour whose opacity follows the noise. */
const tint = (color: string, [red, green]: [number, number], from: number) =>
  [...color.split(' ').map(part => `0 0 0 0 ${part}`), `${red} ${green} 0 0 ${from}`].join(' ')
