/*
 * Checks how an open form is merged with a record that somebody else has changed meanwhile. It
 * starts with `sameFacts`, by which `rebase` decides which side has changed a value, and goes on
 * to files, fields that belong together, rows and whole forms. The merging cases give a base, the
 * user's version and the stored one, and compare the result with what should be kept, order
 * included.
 */
import { expect, test } from 'vitest'
import { rebase } from './rebase'
import { sameFacts, saysTheSame } from './sameFacts'
import { unknownFields } from './unknownFields'

// A number equals its text, also with zeros after the point, but '010' is not '10'. An empty list
// or null equals a missing field, while 0 does not. Of an address, the part after the question
// mark doesn't count.
test.each([
  [{ a: 1, b: null }, { a: '1' }, true],
  [{ price: 10 }, { price: '10.00' }, true],
  [{ no: '010' }, { no: '10' }, false],
  [{ rows: [] }, {}, true],
  [{ url: 'https://a/1?sign=x' }, { url: 'https://a/1?sign=y' }, true],
  [{ files: [{ id: 1, path: '//a/1' }] }, { files: [{ id: 2, path: '//a/1' }] }, false],
  [{ file: { id: 1, path: '/a/1?sign=x' } }, { file: { id: 1, path: '/a/1?sign=y' } }, true],
  [{ weight: 17.5 }, { weight: 15 }, false],
  [{ amount: 0 }, {}, false],
  [{ rows: [{ id: 1 }, { id: 2 }] }, { rows: [{ id: 2 }, { id: 1 }] }, false],
])('%j and %j', (one, other, same) => {
  expect(sameFacts(one, other)).toBe(same)
})

interface TestFile {
  id?: string
  name?: string
}

/** A letter stands for a file that is still being uploaded. */
const filesOf = (ids: string): TestFile[] => [...ids].map(id => (/\d/.test(id) ? { id } : { name: id }))

/** A field with files, as a form has it. */
function fileField(ids: string, maxCount = 9) {
  // `rebase` changes the field through `set`, so `items` is read by a getter; a copied property
  // would still show the old list.
  let items = filesOf(ids)
  return {
    maxCount,
    get items() {
      return items
    },
    set: (next: typeof items) => void (items = next),
    toJSON: () => items.map(({ id, name }) => id ?? name).join(),
  }
}

// Columns: limit, base, mine, theirs, kept. From 1, 12 and 13 comes 132: the stored files come
// first, then the user's new ones. With a limit of 1 the last one stays, so 2 wins over 3.
test.each([
  ['the user', 9, '1', '12', '1', '12'],
  ['a colleague', 9, '1', '1', '13', '13'],
  ['both, who have added one', 9, '1', '12', '13', '132'],
  ['a colleague, who has deleted one', 9, '14', '142', '1', '12'],
  ['the user, who has deleted one', 9, '14', '1', '143', '13'],
  ['the user, in an earlier try without an answer', 9, '1', '12', '12', '12'],
  ['a colleague, while one is being uploaded', 9, '1', '1a', '13', '13a'],
  ['both, who have replaced the only one', 1, '1', '2', '3', '2'],
  ['a colleague, who has replaced the only one', 1, '1', '1', '3', '3'],
])('files that were changed by %s', (_, maxCount, base, mine, theirs, kept) => {
  const [before, here, now] = [base, mine, theirs].map(ids => ({ files: fileField(ids, maxCount) }))
  expect(rebase(before, here, now).files.items).toEqual(filesOf(kept))
})

const truck = { vehicleNo: '苏A1', vehicleColour: '黄色', carType: 1, remark: '' }

// `carType` and `vehicleColour` go with `vehicleNo`. In the second case only the other side has
// changed the plate, so its `carType` 1 replaces the user's 2, while the remark belongs to no
// plate and stays.
test.each([
  [
    'my plate keeps my colour',
    { vehicleNo: '苏A2' },
    { vehicleNo: '苏A3', vehicleColour: '绿色' },
    { vehicleNo: '苏A2' },
  ],
  [
    'his plate keeps his colour',
    { carType: 2, remark: '早到' },
    { vehicleNo: '苏A3', vehicleColour: '绿色' },
    { vehicleNo: '苏A3', vehicleColour: '绿色', remark: '早到' },
  ],
  [
    'of one truck both corrections stay',
    { carType: 2 },
    { vehicleColour: '绿色' },
    { carType: 2, vehicleColour: '绿色' },
  ],
])('two people change a truck: %s', (_, mine, theirs, result) => {
  expect(rebase(truck, { ...truck, ...mine }, { ...truck, ...theirs })).toEqual({ ...truck, ...result })
})

test('a new row has arrived although the platform keeps some of its fields to itself', () => {
  const stored = [{ id: 1, startAddress: '江苏省-南京市', price: '20.00' }]
  // No stored row has `province` or `city`, so they are not compared. '20' equals '20.00', and the
  // row counts as arrived instead of being added again.
  const mine = [{ startAddress: '江苏省-南京市', price: '20', province: '江苏省', city: '南京市' }]
  expect(rebase<object>({ rows: [] }, { rows: mine }, { rows: stored })).toEqual({ rows: stored })
})

/** A picture that the user has just taken also has an address on the phone, which differs between phones. */
const picture = (id: number, url?: string) => ({ id, path: `https://files/${id}`, ...(url && { url }) })

test.each(['blob:https://app/1', 'capacitor://localhost/1.jpg', 'https://localhost/1.jpg'])(
  'a picture that was taken here, shown from %s',
  url => {
    // The `url` must not keep picture 7 from being equal to the stored one, or the new row would
    // appear twice.
    const mine = picture(7, url)
    const stored = [{ id: 4, card: picture(7) }]
    expect(rebase<object>({ rows: [] }, { rows: [{ id: null, card: mine }] }, { rows: stored })).toEqual({
      rows: stored,
    })
    // Both sides have replaced the same picture.
    expect(rebase<object>({ card: picture(1) }, { card: mine }, { card: picture(2) })).toEqual({ card: mine })
  },
)

const base = {
  name: '一号仓',
  phone: '1',
  rows: [
    { id: 1, price: 10 },
    { id: 2, price: 20 },
    { id: 3, price: 30 },
  ],
}

// Both sides are laid over `base`. In the case of rows, 2 and 3 go, each deleted by one side and
// unchanged on the other; 4 and the row without an id are new and stay.
test.each([
  ['the other side alone', {}, { name: '二号仓' }, { name: '二号仓' }],
  ['the user alone', { phone: '2' }, {}, { phone: '2' }],
  ['both, different fields', { phone: '2' }, { name: '二号仓' }, { phone: '2', name: '二号仓' }],
  ['both, the same field', { phone: '2' }, { phone: '3' }, { phone: '2' }],
  [
    'both, rows',
    { rows: [{ id: 1, price: 11 }, { id: 3, price: 30 }, { price: 50 }] },
    {
      rows: [
        { id: 1, price: 10 },
        { id: 2, price: 20 },
        { id: 4, price: 40 },
      ],
    },
    { rows: [{ id: 1, price: 11 }, { id: 4, price: 40 }, { price: 50 }] },
  ],
  [
    'nobody, but a new row has arrived without an answer',
    { rows: [...base.rows, { price: 50 }, { price: 60 }] },
    { rows: [...base.rows, { id: 4, price: 50, by: 7 }] },
    { rows: [...base.rows, { id: 4, price: 50, by: 7 }, { price: 60 }] },
  ],
  [
    'a row that one deletes and the other changes',
    {
      rows: [
        { id: 2, price: 20 },
        { id: 3, price: 33 },
      ],
    },
    {
      rows: [
        { id: 1, price: 11 },
        { id: 2, price: 20 },
      ],
    },
    {
      rows: [
        { id: 1, price: 11 },
        { id: 2, price: 20 },
        { id: 3, price: 33 },
      ],
    },
  ],
])('a form that was changed by %s', (_, mine, theirs, result) => {
  expect(rebase<object>(base, { ...base, ...mine }, { ...base, ...theirs })).toEqual({ ...base, ...result })
})

test('a field that the app does not know is no news, and brings no deleted row back', () => {
  unknownFields.add('stamp')
  const [before, now] = [1, 2].map(stamp => ({ id: 7, rows: [{ id: 1, price: 10, stamp }] }))
  expect(saysTheSame(now, before)).toBe(true)
  expect(saysTheSame({ id: 7, rows: [{ id: 1, price: 11 }] }, before)).toBe(false)
  // A form's own field may have the same name.
  expect(saysTheSame({ stamp: 1 }, { stamp: 2 })).toBe(false)
  // `rebaseRows` drops a row that the user has deleted if `saysTheSame` finds the stored one
  // unchanged, so stamps 1 and 2 must not count as a change.
  expect(rebase({ ...before }, { ...before, rows: [] }, now)).toEqual({ id: 7, rows: [] })
})
