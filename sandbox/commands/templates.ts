/*
 * Answers the template list query, from a fixed list for the out-stock type and from templatesOf
 * for all others.
 */
import type { Commands } from '../../src/api/commandName.ts'
import type { Handlers } from '../contract.ts'
import { newId } from '../world/basics.ts'
import { templatesOf } from '../world/signing.ts'

const OUT_STOCK = 11

/**
 * Built once when the module loads, so the ids stay the same from query to query.
 */
const outStock = ['标准出库单', '工程项目出库单'].map(templeteName => ({ id: newId(), templeteName }))

export const templates = {
  queryMemberModelList: ({ templeteType }) => ({
    data: templeteType === OUT_STOCK ? outStock : templatesOf(templeteType),
  }),
} satisfies Handlers<Commands>
