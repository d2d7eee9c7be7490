/*
 * Checks how the one filter that the tabs share becomes the query of a single tab. Each row
 * changes a few fields of an empty filter and compares only the fields it names. The last test
 * checks where the chosen date ranges end.
 */
import dayjs from 'dayjs'
import { expect, test } from 'vitest'
import { reactive } from 'vue'
import { AUCTION_TABLIST_OPTION } from './bidderAuctionTables'
import { fieldsOf, lotQuery, type MyBidsFilter, noFilter, sessionQuery } from './myBids'

/**
 * Taken by position, so the order must stay that of the list of tabs.
 */
const [signedUp, running, won, lost, watched] = AUCTION_TABLIST_OPTION
/**
 * A reactive object hands out plain arrays as proxies, but a frozen one as itself. `lotQuery`
 * recognizes the untouched bid states by identity, so this would catch a default list that isn't
 * frozen.
 */
const filled = (change: Partial<MyBidsFilter>) => reactive({ ...noFilter(), ...change })

test.each<[string, typeof running | typeof won | typeof lost, Partial<MyBidsFilter>, object]>([
  ['no bid state until one is tapped', running, {}, { statusList: [], tab: '0' }],
  ['those that are ticked', running, { bidStates: [2, 0] }, { statusList: [2, 0] }],
  ['all, once they are ticked again', running, { bidStates: [1, 2, 0] }, { statusList: [1, 2, 0] }],
  [
    'none that was ticked on another tab',
    won,
    { bidStates: [2], dishCode: 'PP01' },
    { statusList: [], dishCode: 'PP01', tab: '1' },
  ],
  ['the days of winning', won, { winTimeStart: 1, winTimeEnd: 2 }, { winTimeStart: 1, winTimeEnd: 2 }],
  [
    'no days of winning where nobody sees them',
    lost,
    { winTimeStart: 1, winTimeEnd: 2 },
    { winTimeStart: '', winTimeEnd: '', tab: '2' },
  ],
])('lots are asked for with %s', (_, tab, filter, asked) => {
  expect(lotQuery(filled(filter), tab)).toMatchObject(asked)
})

// 0 is a real choice here, unlike the empty text: on the last tab it is sent with its label 未报名,
// on the first it is dropped.
test.each<[string, typeof signedUp | typeof watched, Partial<MyBidsFilter>, object]>([
  [
    'the states of sign-ups',
    signedUp,
    { signUpStates: [1, 3], isSignUp: 0 },
    { statusList: [1, 3], isSignUp: '', isSignUpName: '' },
  ],
  [
    'what was done with them',
    watched,
    { signUpStates: [1], isSignUp: 0, isBidPrice: 1 },
    {
      statusList: [],
      isSignUp: 0,
      isSignUpName: '未报名',
      isBidPrice: 1,
      isBidPriceName: '已竞价',
    },
  ],
])('sessions are asked for with %s', (_, tab, filter, asked) => {
  expect(sessionQuery(filled(filter), tab)).toMatchObject(asked)
})

test.each([
  [signedUp, '2024-03-05 00:00:00'],
  [running, '2024-03-05 23:59:59'],
])('on $label a range ends at %s', ({ name }, end) => {
  const field = fieldsOf[name].find(({ label }) => label === '开始时间：')
  // Narrows the field to a range, so that `as` can be called.
  if (field?.kind !== 'dates') throw new Error('no range')
  const range = field.as(new Date(2024, 2, 1), new Date(2024, 2, 5))
  expect(range).toEqual([dayjs('2024-03-01').valueOf(), dayjs(end).valueOf()])
})
