interface Expiry {
  type: string
  day?: number | null
  expireDay?: number | null
}

/** The home tab's notice about a certificate that expires soon or has expired; empty if there is none. */
export function expiryNotice({ type, day, expireDay }: Expiry): string {
  if ((expireDay ?? 0) > 0) return `到期提示：${type}已过期${expireDay}天，请及时上传新证件`
  if ((day ?? -1) >= 0) return `到期提示：${type}有效期还剩${day}天，请及时上传新证件`
  return ''
}
