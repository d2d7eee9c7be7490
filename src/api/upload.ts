import { Attachment_Domain, Id_Auth_Domain, License_Auth_Domain } from '@/config/settings'
import { type Upload, uploadFile } from '@/device/http'
import { storage } from '@/device/storage'
import { debugLog } from '@/util/log'
import { endSession, ifSameUser } from './httpRequest'
import { type Answers, inForm } from './inForm'

/** A file that the platform has stored. */
export interface SysAttachment {
  id: number
  path: string
  name?: string
}

interface LicenseText {
  name: string
  socialCreditCode: string
  address: string
  type?: number
  isLongTerm?: number
  /** negative when none was found */
  capital?: number
  establishmentTime: string
  businessScope: string
  businessStartTime: string
  businessEndTime: string
}

/** The texts that the platform reads from a picture: of the two sides of an identity card, or a business licence. */
export interface RecognisedText {
  front: { name: string; idCardNo: string; address?: string }
  back: { issueDate: string; expiryDate: string }
  license: LicenseText
  businessAttachment: LicenseText
}

/** Sends a file and resolves to the answer's data. Rejects with a text to show: the platform's reason, or `failed`. */
async function post<Name extends keyof Answers>(
  name: Name,
  url: string,
  file: File,
  form: Upload,
  failed: string,
): Promise<Answers[Name]['answer'] | undefined> {
  const token = storage.get('token')
  const sent = uploadFile(url, file, { ...form, headers: { webToken: token } })
  const reply = await ifSameUser(sent).catch(failure => {
    debugLog('api/upload', url, failure)
    throw failed
  })
  const answer = reply.body as { code?: number | string; mess?: string; data?: unknown } | null
  // A public Wi-Fi may have answered with its login page.
  if (reply.status !== 200 || !answer || typeof answer !== 'object') throw failed
  if (Number(answer.code) === 401) {
    void endSession(token)
    throw failed
  }
  if (Number(answer.code ?? 200) !== 200) throw answer.mess || failed
  return (await inForm(name, answer)).data as Answers[Name]['answer']
}

/**
 * Stores a file on the platform; `isCompress` lets the platform make a picture smaller. Rejects with a text to show.
 */
export async function uploadAttachment(file: File, { isCompress }: { isCompress?: 1 } = {}): Promise<SysAttachment> {
  const failed = '上传失败，请重试'
  const fields = isCompress && { isCompress: String(isCompress) }
  const [stored] = (await post('attachment', Attachment_Domain, file, { field: 'attachments', fields }, failed)) ?? []
  if (!stored?.id) throw failed
  return stored
}

/** Has the platform read a picture. Rejects with a text to show. */
export async function recognisePicture<Type extends keyof RecognisedText>(
  type: Type,
  picture: File,
): Promise<RecognisedText[Type]> {
  const url = type === 'front' || type === 'back' ? Id_Auth_Domain : License_Auth_Domain
  return (await post(type, url, picture, { field: 'images', fields: { type } }, '上传图片失败')) as RecognisedText[Type]
}
