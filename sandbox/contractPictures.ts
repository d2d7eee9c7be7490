import { inXml, svg } from './pictures.ts'

/** A contract as it is read on the phone. */
export const contractPaper = (title: string, lines: string[]): string =>
  svg(
    500,
    707,
    `
  <path fill="#fff" d="M0 0h500v707H0z"/>
  <text x="250" y="72" font-size="28" font-weight="700" text-anchor="middle">${title}</text>
  ${lines.map((line, index) => `<text x="36" y="${126 + index * 36}" font-size="17">${inXml(line)}</text>`).join('')}
  <g font-size="17"><text x="36" y="600">甲方（签章）：</text><text x="280" y="600">乙方（签章）：</text></g>`,
  )

/** A company's seal is round and has a star, a person's is square. */
export const sealOf = (name: string, isCompany: boolean): string =>
  svg(
    200,
    200,
    isCompany
      ? `<g fill="none" stroke="#c8201e" stroke-width="6"><circle cx="100" cy="100" r="92"/></g>
    <path id="round" fill="none" d="M34 128A72 72 0 1 1 166 128"/>
    <text fill="#c8201e" font-size="${name.length > 10 ? 19 : 23}"><textPath href="#round" startOffset="50%" text-anchor="middle">${inXml(name)}</textPath></text>
    <path fill="#c8201e" d="m100 68 8 24h25l-20 15 7 24-20-14-20 14 7-24-20-15h25z"/>`
      : `<path fill="none" stroke="#c8201e" stroke-width="6" d="M20 50h160v100H20z"/>
    <text x="100" y="116" fill="#c8201e" font-size="44" font-weight="700" text-anchor="middle">${inXml(name)}</text>`,
  )
