/** Whether the platform's answer is a payment to make first, with its amount in fen. */
export const isDue = (answered: unknown): answered is { amt: number } =>
  ((answered as { amt?: number } | null | undefined)?.amt ?? 0) > 0
