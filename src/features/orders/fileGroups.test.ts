/*
 * Checks the order and the rights of an order's file groups in one example.
 */
import { expect, test } from 'vitest'
import { fileGroups } from './fileGroups'

const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((name, id) => ({ id, path: `/${name}.png`, name }))

test('what was added to the order comes first, a group for each time, and only that can be removed', () => {
  // The lists are passed in another order than they must come out, and the empty one must not
  // leave a group behind.
  const groups = fileGroups({ contractAttachment: [d], invoceAttachList: [], orderAttachList: [[a, b], [c]] })
  expect(groups).toEqual([
    { kind: '其他凭证', files: [a, b], removable: true },
    { kind: '其他凭证', files: [c], removable: true },
    { kind: '交易合同', files: [d], removable: false },
  ])
})
