import { expect, test } from 'vitest'
import { rebase } from './rebase'
import { sameFacts } from './sameFacts'

test.each([
  [{ a: 1, b: null }, { a: '1' }, true],
  [{ rows: [] }, {}, true],
  [{ url: 'https://a/1?sign=x' }, { url: 'https://a/1?sign=y' }, true],
  [{ files: [{ id: 1, path: '//a/1' }] }, { files: [{ id: 2, path: '//a/1' }] }, false],
  [{ weight: 17.5 }, { weight: 15 }, false],
  [{ amount: 0 }, {}, false],
  [{ rows: [{ id: 1 }, { id: 2 }] }, { rows: [{ id: 2 }, { id: 1 }] }, false],
])('%j and %j', (one, other, same) => {
  expect(sameFacts(one, other)).toBe(same)
})

/** Files of a form count by their ids, and stay the things that they are. */
const files = (ids: string, key: number) => ({ items: [{ key }], toJSON: () => ids })

const [nowStored, edited] = [files('2', 3), files('7', 4)]
test.each([
  ['the other side', files('1', 1), nowStored, nowStored],
  ['the user', edited, files('1', 2), edited],
])('files that were changed by %s', (_, mine, theirs, result) => {
  expect(rebase({ files: files('1', 0) }, { files: mine }, { files: theirs }).files).toBe(result)
})

/** A picture that the user has just taken also has an address on the phone, which differs between phones. */
const picture = (id: number, url?: string) => ({ id, path: `https://files/${id}`, ...(url && { url }) })

test.each(['blob:https://app/1', 'capacitor://localhost/1.jpg', 'https://localhost/1.jpg'])(
  'a picture that was taken here, shown from %s',
  url => {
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
