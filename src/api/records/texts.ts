/** Fields that hold texts, each of which may be missing. */
export type Texts<Names extends string> = { [Name in Names]?: string }
