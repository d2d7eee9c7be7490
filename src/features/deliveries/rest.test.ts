/*
 * Checks the text for what is left of a pick-up's lines, given as pieces where they were counted
 * and as weight otherwise.
 */
import { expect, test } from 'vitest'
import { restText } from './rest'

const REBARS = { num: 10, weight: 24.74 }
/**
 * One truckload may arrive on several trucks, so the count says nothing here: 40 less 12 leaves
 * 28.000, although one of one is done.
 */
const SCRAP = { num: 1, numUnit: '车', weight: 40 }
const MACHINES = { num: 2, numUnit: '台', weight: 2, weightUnit: '台' }

// A full count outweighs the scales: 600 of 600 pieces leave nothing, though 24 are missing by
// weight. Uncounted rebars at 24 of 24.74 also count as complete, while 14.74 leaves 10.000.
test.each<[about: string, lines: Parameters<typeof restText>[0], rest: string]>([
  ['all, by the scales', [{ ...REBARS, doneNum: 10, doneWeight: 24.1 }], ''],
  ['some pieces', [{ ...REBARS, doneNum: '6', doneWeight: '14.8' }], '4件'],
  ['nobody has counted them', [{ ...REBARS, doneNum: '', doneWeight: 14.74 }], '10.000吨'],
  ['nobody has counted them, and all came', [{ ...REBARS, doneNum: 0, doneWeight: 24 }], ''],
  ['the first truck of several', [{ ...SCRAP, doneNum: 1, doneWeight: 12 }], '28.000吨'],
  ['the last truck of many', [{ ...SCRAP, weight: 400, doneNum: 12, doneWeight: 378 }], '22.000吨'],
  ['many pieces, lighter than their table says', [{ num: 600, weight: 1484, doneNum: 600, doneWeight: 1460 }], ''],
  ['a line that stays in the yard', [{ ...REBARS, doneNum: 0, doneWeight: 0 }], '10件'],
  ['more than there should be', [{ ...REBARS, doneNum: 11, doneWeight: 27 }], ''],
  ['machines that nobody has weighed', [{ ...MACHINES, doneNum: 2, doneWeight: '' }], ''],
  [
    'of several kinds',
    [
      { ...REBARS, doneNum: 6, doneWeight: 14.8 },
      { ...MACHINES, doneNum: 1, doneWeight: '' },
      { ...SCRAP, doneNum: '', doneWeight: 30 },
    ],
    '4件、1台、10.000吨',
  ],
])('what stays behind: %s', (_, lines, rest) => expect(restText(lines)).toBe(rest))
