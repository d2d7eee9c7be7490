/** "138****0001" */
export const maskedPhone = (phone: string): string => phone.replace(/(\d{3})\d{4}(\d{4})/, '$1****$2')

/** "(138****0001)": a phone number in a dialog that sends a code there. */
export const filterPhone = (phone: string | null | undefined): string => (phone ? `(${maskedPhone(phone)})` : '')
