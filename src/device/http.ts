import { CapacitorHttp } from '@capacitor/core'
import { TIMEOUT } from '@/config/settings'
import { debugLog } from '@/util/log'
import { isNative, platform } from './platform'

/** A request got no answer at all. It has no message, because the system's is in English: callers show their own. */
export class NoAnswer extends Error {
  readonly timedOut: boolean

  constructor(timedOut: boolean) {
    super()
    this.timedOut = timedOut
  }
}

export interface HttpAnswer {
  status: number
  body: unknown
}

type Headers = Record<string, string>
type Body = string | FormData

/**
 * Sends a request. Throws `NoAnswer` when none comes. On a phone its native client sends it: the web view may not,
 * because the platform is another origin.
 */
export async function send(
  url: string,
  { method = 'POST', headers = {}, body }: { method?: string; headers?: Headers; body?: Body },
): Promise<HttpAnswer> {
  const start = Date.now()
  try {
    return await (isNative ? sendNative : sendFromBrowser)(url, method, headers, body)
  } catch (failure) {
    debugLog('device/http', url, failure)
    // Each system reports a time-out differently, so the time that has passed decides, less a second of tolerance.
    throw new NoAnswer(Date.now() - start > TIMEOUT - 1000)
  }
}

async function sendFromBrowser(url: string, method: string, headers: Headers, body?: Body): Promise<HttpAnswer> {
  const control = new AbortController()
  const timer = setTimeout(() => control.abort(), TIMEOUT)
  try {
    const answer = await fetch(url, { method, headers, body, signal: control.signal })
    return { status: answer.status, body: parse(await answer.text()) }
  } finally {
    clearTimeout(timer)
  }
}

/** Fetches a JSON object. Throws when anything else comes, such as an error page. */
export async function getJson<T>(url: string, method = 'GET'): Promise<T> {
  const { status, body } = await send(url, { method })
  if (status !== 200 || !body || typeof body !== 'object') throw new Error(`No record at ${url}, status ${status}`)
  return body as T
}

export interface Upload {
  /** the form field that carries the file */
  field: string
  headers?: Headers
  /** further fields of the form */
  fields?: Record<string, string>
}

/** Uploads a file as part of a form. */
export function uploadFile(url: string, file: File, { field, headers, fields = {} }: Upload): Promise<HttpAnswer> {
  const form = new FormData()
  for (const [name, value] of Object.entries(fields)) form.append(name, value)
  form.append(field, file)
  return send(url, { headers, body: form })
}

async function sendNative(url: string, method: string, headers: Headers, body?: Body): Promise<HttpAnswer> {
  const content =
    body instanceof FormData
      ? {
          data: await formEntries(body),
          dataType: 'formData' as const,
          headers: { ...headers, 'content-type': 'multipart/form-data' },
        }
      : { data: body, headers }
  const answer = await CapacitorHttp.request({
    url,
    method,
    ...content,
    responseType: 'text',
    connectTimeout: TIMEOUT,
    readTimeout: TIMEOUT,
  })
  return { status: answer.status, body: typeof answer.data === 'string' ? parse(answer.data) : answer.data }
}

/** The native client takes a form as a list of fields, with its files in Base64. */
function formEntries(form: FormData) {
  return Promise.all(
    [...form].map(async ([key, value]) =>
      typeof value === 'string'
        ? { type: 'string', key, value }
        : {
            type: 'base64File',
            key,
            value: await base64(value),
            fileName: headerText(value.name),
            contentType: value.type || 'application/octet-stream',
          },
    ),
  )
}

/**
 * Prepares a file's name for the form's header. Android keeps only one byte of each character, so there every byte of
 * the name is passed as a character.
 */
function headerText(name: string): string {
  const quoted = name.replace(/["\r\n]/g, encodeURIComponent)
  return platform === 'android' ? String.fromCharCode(...new TextEncoder().encode(quoted)) : quoted
}

function base64(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve((reader.result as string).split(',')[1] ?? '')
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

/** The value of a JSON text; any other text as it is. */
function parse(text: string): unknown {
  try {
    return JSON.parse(text)
  } catch {
    return text
  }
}
