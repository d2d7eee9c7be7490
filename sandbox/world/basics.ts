let lastId = 1000

export const newId = (): number => ++lastId

export const now = (): number => Date.now()
