/** Whether the platform's answer asks for a deposit first: then it is the order to pay, with its amount in fen. */
export const isDue = (answered: unknown): answered is { amt: number | string } =>
  Number((answered as { amt?: unknown } | null | undefined)?.amt) > 0
