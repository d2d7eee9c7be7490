interface Expiry {
  type: string
  day?: number | null
  expireDay?: number | null
}

/** What the home tab says of a certificate that runs out or has run out; empty when there is nothing to say. */
export function expiryNotice({ type, day, expireDay }: Expiry): string {
  if ((expireDay ?? 0) > 0) return `到期提示：${type}已过期${expireDay}天，请及时上传新证件`
  if ((day ?? -1) >= 0) return `到期提示：${type}有效期还剩${day}天，请及时上传新证件`
  return ''
}
