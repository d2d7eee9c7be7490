import type { Puzzle } from './world/slider.ts'

export const svg = (width: number, height: number, content: string, view = `0 0 ${width} ${height}`): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="${view}" font-family="sans-serif">${content}</svg>`

/** Escapes a user's text for a picture. */
export const inXml = (text: string): string => text.replace(/[<&]/g, sign => `&#${sign.charCodeAt(0)};`)

const coil = (x: number, y: number, r: number): string =>
  [1, 0.8, 0.6, 0.4]
    .map((part, ring) => `<circle cx="${x}" cy="${y}" r="${r * part}" fill="${ring % 2 ? '#8fa3b8' : '#5f7488'}"/>`)
    .join('')

/** For goods without a picture of their own. */
export const product = svg(
  200,
  200,
  `<path fill="#e8edf3" d="M0 0h200v200H0z"/>${coil(68, 122, 40)}${coil(140, 128, 34)}`,
)

/** A steel yard in the evening. */
const yard = `<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#2d5f9e"/><stop offset="1" stop-color="#f2b279"/></linearGradient></defs>
  <path fill="url(#sky)" d="M0 0h310v160H0z"/><circle cx="236" cy="58" r="20" fill="#ffe3a6"/>
  <path fill="#33475c" d="M0 70h34V28h10v42h22V40h10v30h40l30-18v18l30-18v18l30-18v18h40v24h64v66H0z"/>
  ${[24, 82, 140, 198, 256].map((x, i) => coil(x, 132, 22 + (i % 2) * 5)).join('')}`

/** The piece, 60 by 50, with a knob and a notch so that its place can be seen. */
const piece = ({ x, y }: Puzzle): string =>
  `M${x} ${y + 8}h18a8 8 0 0 1 16 0h18v14a7 7 0 0 1 0 14v14h-52v-14a7 7 0 0 0 0-14z`

export const sliderPictures: Record<string, (puzzle: Puzzle) => string> = {
  'picture.svg': puzzle => svg(310, 160, `${yard}<path d="${piece(puzzle)}" fill="#0009" stroke="#fff"/>`),
  'piece.svg': puzzle =>
    svg(
      60,
      50,
      `<clipPath id="piece"><path d="${piece(puzzle)}"/></clipPath><g clip-path="url(#piece)">${yard}</g>
    <path d="${piece(puzzle)}" fill="none" stroke="#fff" stroke-width="2"/>`,
      `${puzzle.x} ${puzzle.y} 60 50`,
    ),
}
