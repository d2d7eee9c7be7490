import { randomInt, randomUUID } from 'node:crypto'
import { refuse } from '../contract.ts'

/** The position of the gap in the picture, in pixels. */
export interface Puzzle {
  x: number
  y: number
}

const puzzles = new Map<string, Puzzle>()
const authCodes = new Set<string>()
let last: Puzzle = { x: 0, y: 0 }

export const findPuzzle = (checkCode: string): Puzzle | undefined => puzzles.get(checkCode)

/** For tests, which can't see the picture. */
export const lastPuzzle = (): Puzzle => last

export function newPuzzle(): Puzzle & { checkCode: string } {
  const checkCode = randomUUID()
  last = { x: randomInt(80, 240), y: randomInt(10, 100) }
  puzzles.set(checkCode, last)
  return { checkCode, ...last }
}

/** Checks a solution. Each puzzle has only one try. The result is needed to request one SMS code. */
export function solvePuzzle(checkCode: string, x: number): string {
  const puzzle = puzzles.get(checkCode)
  puzzles.delete(checkCode)
  if (!puzzle || Math.abs(puzzle.x - x) > 5) throw refuse('验证失败，请重试')
  const authCode = randomUUID()
  authCodes.add(authCode)
  return authCode
}

export function spendAuthCode(authCode = ''): void {
  if (!authCodes.delete(authCode)) throw refuse('请先完成滑块验证')
}
