/*
 * Stores uploaded files and answers certificate recognition without analysing the image.
 * `recognise` takes the result from JSON text inside the picture if there is some, and otherwise
 * from `RECOGNISED`, which works from the user's own data. Uploads and recognition answer through
 * `respond` under the last part of their path, while stored files are sent back directly.
 */
import { Hono } from 'hono'
import type { RecognisedText } from '../src/api/upload.ts'
import { respond, type SandboxContext, userWith } from './answering.ts'
import { refuse } from './contract.ts'
import { starter } from './world/companies.ts'
import { findFile, keepFile } from './world/files.ts'
import type { Person } from './world/people.ts'

const license = ({ company: { name, socialCreditCode, address } = starter }: Person): RecognisedText['license'] => ({
  name,
  socialCreditCode,
  address,
  type: 4,
  isLongTerm: 1,
  capital: 500,
  establishmentTime: '2018-04-12',
  businessScope: '金属材料销售；金属制品加工；再生资源回收',
  businessStartTime: '2018-04-12',
  businessEndTime: '2038-04-11',
})

type CertificateKind = 'front' | 'back' | 'license'

/** What is read from any picture, by the kind of certificate that the app says it is. */
const RECOGNISED: { [Kind in CertificateKind]: (user: Person) => RecognisedText[Kind] } = {
  // `||` also replaces an empty name or number, so a new user still gets a complete card.
  front: ({ userName, cardNumber }) => ({
    name: userName || '王新',
    idCardNo: cardNumber || '340102199704305310',
    address: '安徽省合肥市瑶海区长江东路20号',
  }),
  back: () => ({ issueDate: '2020-05-06', expiryDate: '2040-05-06' }),
  license,
}

/** The pictures in `sandbox/certificates` contain what is read from them. As another kind they are refused. */
const contentOf = async (picture: unknown): Promise<Partial<RecognisedText> | undefined> => {
  // A picture without a `metadata` element gives undefined, so the defaults apply; text in it that
  // isn't JSON throws.
  const content = picture instanceof File && /<metadata>([^<]+)</.exec(await picture.text())?.[1]
  return content ? JSON.parse(content) : undefined
}

async function recognise(context: SandboxContext) {
  const { images, type } = await context.req.parseBody()
  const content = await contentOf(images)
  return respond(context, context.req.path.split('/').pop()!, () => {
    const user = userWith(context.req.header('webToken'))
    if (!(images instanceof File)) throw new Error('缺少文件 images')
    const kind = (type === 'businessAttachment' ? 'license' : String(type)) as CertificateKind
    // A picture with content allows just the kinds in it: one that holds only `front` is refused
    // as `back`. One without content allows the three kinds of `RECOGNISED`.
    if (!Object.keys(content ?? RECOGNISED).includes(kind)) throw refuse('图片无法识别，请重新上传')
    return content ? content[kind] : RECOGNISED[kind](user)
  })
}

export const uploads = new Hono<{ Bindings: SandboxContext['env'] }>()
  .post('/attachment', async context => {
    // `all` collects the files of a repeated field in an array; a single file stays a bare value,
    // hence the `flat` below.
    const { attachments } = await context.req.parseBody({ all: true })
    return respond(context, 'attachment', () => {
      userWith(context.req.header('webToken'))
      const sent = [attachments].flat().filter(part => part instanceof File)
      if (!sent.length) throw new Error('缺少文件 attachments')
      return sent.map(keepFile)
    })
  })
  .get('/attachment/:id/:name', ({ req, body }) => {
    const { content } = findFile(req.param('id'))
    return body(content.stream(), 200, { 'content-type': content.type })
  })
  .post('/baidu/ocr/idCardOcr', recognise)
  .post('/baidu/ocr/businessLicenseOcr', recognise)
